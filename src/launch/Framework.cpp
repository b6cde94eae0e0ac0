/*
 * Builds the objects around the play and makes them known to the scene's services. The members are
 * constructed first, in the order of the header, and later ones are given earlier ones. The
 * constructor's body then registers them, fetches the shared views, loads the data, and only at
 * its end begins the app and the splash.
 */
#include "launch/Framework.h"

#include "ads/AddAds.h"
#include "engine/ui/ScreenTemplates.h"
#include "engine/ui/Ui.h"
#include "launch/Loader.h"
#include "launch/SlackLogger.h"
#include "notices/ConsentForm.h"
#include "outside/IConsentService.h"
#include "services/AudioManager.h"
#include "services/ResourceService.h"
#include "uikit/SimpleLoading.h"
#include "uikit/SimpleToastMessage.h"

// An attribution key from outside replaces the one in the file; an empty one leaves the file's key
// as it is.
static BuildSetting LoadBuildSetting(const OutsideSettings& outside) {
    BuildSetting build;
    Fields::Load(build, "content/journey/assets/Korvath/BuildSetting.json");
    if (!outside.keys.attribution.empty()) build._attributionDevKey = outside.keys.attribution;
    return build;
}

Framework::Framework(Scene& scene, SmallFiles& files, Preferences& preferences, const FrameworkSetup& setup)
    : outside(setup.outside),
      environment(setup.environment),
      build(LoadBuildSetting(outside)),
      diary(scene, outside.analytics ? setup.data : ""),
      standIns(scene, diary, preferences, outside, setup.desktop),
      traces(scene.services.Get<ITraces>(), scene.log),
      dataBase(scene.log),
      helper(dataBase, files, scene.log),
      user(scene, files),
      language(preferences, dataBase, scene.log),
      notices(scene),
      session(scene, files),
      device(files, outside),
      installation(scene, files, environment.version),
      attribution(scene),
      reports(scene, files),
      analytics(reports),
      app(scene.Root().AddChild("App").Add<App>()) {
    // None of these lines has run while the members above are made, so a member that needs another
    // in its constructor takes it as an argument, as helper takes dataBase.
    scene.services.Register(outside);
    scene.services.Register(environment);
    scene.services.Register(build);
    scene.services.Register(diary);
    scene.services.Register(traces);
    scene.services.Register(dataBase);
    scene.services.Register(helper);
    scene.services.Register(user);
    scene.services.Register(language);
    scene.services.Register(abStatus);
    scene.services.Register(noticeTexts);
    scene.services.Register(notices);
    scene.services.Register(session);
    scene.services.Register(device);
    scene.services.Register(installation);
    scene.services.Register(attribution);
    scene.services.Register(reports);
    scene.services.Register(analytics);
    scene.services.Register(app);

    auto& resources = scene.services.Get<ResourceService>();
    scene.services.Register(*resources.Get<SimpleToastMessage>("SimpleToastMessageView"));
    scene.services.Register(*resources.Get<SimpleLoading>("SimpleLoadingView"));
    SceneObject& audio = scene.Root().AddChild("AudioManager");
    audio.SetActive(false);  // until somebody uses it
    scene.services.Register(audio.Add<AudioManager>());
    if (environment.OnCheat && !outside.addresses.teamChat.empty())
        scene.Root().AddChild("SlackLogger").Add<SlackLogger>();

    helper.Load();
    AddAds(scene);
    // Set before app.Begin(), since the app has a step that asks for consent. The function keeps a
    // reference to the scene, which must outlive it.
    scene.services.Get<IConsentService>().ask = [&scene] { return ConsentForm::Ask(scene); };
    if (setup.begins) app.Begin();
    // Loader calls beginGame without testing it, so a splash is made only if there is something to
    // begin.
    if (setup.beginBehindSplash)
        scene.services.Get<ScreenTemplates>()
            .Create("Loader", scene.services.Get<Ui>().Root())
            .Need<Loader>()
            .beginGame = setup.beginBehindSplash;
}

// The members go in reverse order; app is only a reference and is left to the scene.
Framework::~Framework() = default;
