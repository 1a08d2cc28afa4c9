/*
 * Builds the container of a single bot: its own client model, the link to the master, analytics
 * and the authentication task that the bot's join and reconnect tasks resolve. The login takes a
 * new UIN for each bot, while address and password are the same for all that share a ConfigBot.
 */
using Game.Utilities;

namespace Client;

/// <summary>The composition root of one load-test bot: the client's link to the master, without any screen.</summary>
public class ManagerApplicationTest(World world, ConfigBot config) : ManagerApplicationBase(world)
{
    protected override void AddBindingsInContext()
    {
        var model = new ModelClient
        {
            ConfigMasterConnect = { ip = config.masterIp, port = config.masterPort },
            Authentication = { Login = $"bot_{config.login}{UIN.NewUin()}", Md5Password = config.password },
        };
        Container.BindMasterLink(model);
        var analytics = new AnalyticsAggregator([new EngineAnalyticsProvider(), new AppAnalyticsProvider()]);
        Container.Given(analytics).AsInterfaces();
        _errorHandler.RegisterProcessor(new SendToAnalyticsExceptionProcessor(analytics));
        Container.New<DoAuthenticationBaseTask>().AsSelf();
    }
}
