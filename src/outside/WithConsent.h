/*
 * Puts a consent check in front of services by implementing the same interfaces and forwarding to
 * the real one. The answer is asked for at each checked call and never kept, so a change of mind
 * counts from the next call on. What was dropped meanwhile isn't stored or sent later. Consent and
 * services are held by reference and must outlive the wrappers; only a running trace is owned.
 */
#pragma once
#include "outside/IConsentService.h"
#include "outside/ICrashReports.h"
#include "outside/IReports.h"
#include "outside/ISocial.h"
#include "outside/ITraces.h"

// These stand before the services that hear what a player does. If he doesn't allow it, nothing of him gets past them,
// whoever sends it; the service isn't even started.

class ReportsWithConsent final : public IReports {
public:
    ReportsWithConsent(const IConsentService& consent, IReports& service) : consent(consent), service(service) {}

    Task<std::string> Start() override {
        // A refusal isn't an error to the caller, so he gets the same empty string as after
        // success; IsReady still tells the service's own state. If the player agrees later, Start
        // has to be called again.
        if (consent.IsRefused()) co_return "";
        co_return co_await service.Start();
    }
    bool IsReady() const override { return service.IsReady(); }
    void Send(const std::string& event, const ReportParameters& parameters) override {
        if (!consent.IsRefused()) service.Send(event, parameters);
    }
    void SetProperty(const std::string& name, const std::string& value) override {
        if (!consent.IsRefused()) service.SetProperty(name, value);
    }
    void SetDefaultParameters(const ReportParameters& parameters) override {
        // Defaults that arrive during a refusal are lost and must be set again once he agrees.
        if (!consent.IsRefused()) service.SetDefaultParameters(parameters);
    }

private:
    const IConsentService& consent;
    IReports& service;
};

class CrashReportsWithConsent final : public ICrashReports {
public:
    CrashReportsWithConsent(const IConsentService& consent, ICrashReports& service)
        : consent(consent), service(service) {}

    void Log(const std::string& line) override {
        if (!consent.IsRefused()) service.Log(line);
    }

private:
    const IConsentService& consent;
    ICrashReports& service;
};

class SocialWithConsent final : public ISocial {
public:
    SocialWithConsent(const IConsentService& consent, ISocial& service) : consent(consent), service(service) {}

    Task<std::string> Start() override {
        if (consent.IsRefused()) co_return "";
        co_return co_await service.Start();
    }
    bool IsStarted() const override { return service.IsStarted(); }
    void ActivateApp() override {
        if (!consent.IsRefused()) service.ActivateApp();
    }
    // Goes through without the check: if a refusal were dropped here, the service would keep its
    // former setting.
    void SetAdvertiserTracking(bool isEnabled) override { service.SetAdvertiserTracking(isEnabled); }  // his answer

private:
    const IConsentService& consent;
    ISocial& service;
};

class TracesWithConsent final : public ITraces {
public:
    TracesWithConsent(const IConsentService& consent, ITraces& service) : consent(consent), service(service) {}

    std::unique_ptr<ITrace> NewTrace(const std::string& name) override {
        // The inner trace is made even after a refusal, so that it has its full time and values if
        // he agrees before it stops.
        return std::make_unique<Trace>(consent, service.NewTrace(name));
    }

private:
    // He may be asked while it runs.
    struct Trace final : ITrace {
        Trace(const IConsentService& consent, std::unique_ptr<ITrace> trace)
            : consent(consent), trace(std::move(trace)) {}
        void Start() override { trace->Start(); }
        void Stop() override {
            // The answer at this moment decides: a trace begun before the question is dropped if
            // he has refused by now. Start, attributes and metrics pass unchecked, which relies on
            // the inner trace telling nobody before Stop, as TimedTrace does.
            if (!consent.IsRefused()) trace->Stop();
        }
        void PutAttribute(const std::string& key, const std::string& value) override {
            trace->PutAttribute(key, value);
        }
        void IncrementMetric(const std::string& metric, int value) override { trace->IncrementMetric(metric, value); }

        const IConsentService& consent;
        const std::unique_ptr<ITrace> trace;
    };

    const IConsentService& consent;
    ITraces& service;
};
