/*
 * Starts the master role through Role.Run, with ManagerApplicationMaster behind its application
 * and a debug console.
 */
using App;
using MasterServer;

return Role.Run(
    "master",
    args,
    scene =>
    {
        scene
            .Create("Application")
            .Add<ApplicationInitializer>(start => start.managerApplication = new ManagerApplicationMaster(scene.World));
        scene.Create("Console").Add<DebugConsoleMasterInitializer>();
    }
);
