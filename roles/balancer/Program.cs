/*
 * Starts the balancer role with one scene object that carries its application.
 */
using App;
using MasterServer;

return Role.Run(
    "balancer",
    args,
    scene =>
        scene
            .Create("Application")
            .Add<ApplicationInitializer>(start => start.managerApplication = new ManagerApplicationBalancer(scene.World))
);
