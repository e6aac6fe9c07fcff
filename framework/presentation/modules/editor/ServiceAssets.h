// Settings for tools that generate a web service's client from its description. Not used in the game.
#pragma once

#include <string>
#include <vector>

#include "engine/storage/Asset.h"

namespace Olvex::Framework::Modules {

class ServiceAsset : public Engine::Asset {
public:
    std::string wsdlUrl = "http://localhost/Service.svc?wsdl"; // the address of the description
    std::string nameSpace;                                     // for the generated client
    bool dotNet4 = true;
    bool logOutput = false;

    virtual std::vector<std::string> requiredDlls() const = 0;
    virtual std::string batFile() const = 0; // the script that runs the generator
};

class WCFServiceAsset : public ServiceAsset {
public:
    std::vector<std::string> requiredDlls() const override { return {"System.ServiceModel.dll"}; }
    std::string batFile() const override { return "svcutil.bat"; }
};

class WebServiceAsset : public ServiceAsset {
public:
    std::vector<std::string> requiredDlls() const override { return {"System.Web.dll", "System.Web.Services.dll"}; }
    std::string batFile() const override { return "wsdl.bat"; }
};

} // namespace Olvex::Framework::Modules
