using App;
using MasterServer;

return Role.Run(
    "balancer",
    scene =>
        scene
            .Create("Application")
            .Add<ApplicationInitializer>(start => start.managerApplication = new ManagerApplicationBalancer(scene.World))
);
