/*
 * Starts the peer role through Role.Run, with ManagerApplicationPeer behind its application, a
 * debug console and an arena preloader.
 */
using App;
using MasterServer;

return Role.Run(
    "peer",
    args,
    scene =>
    {
        scene
            .Create("Application")
            .Add<ApplicationInitializer>(start => start.managerApplication = new ManagerApplicationPeer(scene.World));
        scene.Create("Console").Add<DebugConsolePeerInitializer>();
        scene.Create("Preloader").Add<ArenaPreloader>();
    }
);
