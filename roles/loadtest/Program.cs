/*
 * Starts the load test role through Role.Run, with analytics, an application run by
 * ManagerApplicationLoadTest and a debug console.
 */
using App;
using Client;

return Role.Run(
    "loadtest",
    args,
    scene =>
    {
        scene.Create("Analytics").Add<AnalyticsInitializer>();
        scene
            .Create("Application")
            .Add<ApplicationInitializer>(start => start.managerApplication = new ManagerApplicationLoadTest(scene.World));
        scene.Create("Console").Add<DebugConsoleTestInitializer>();
    }
);
