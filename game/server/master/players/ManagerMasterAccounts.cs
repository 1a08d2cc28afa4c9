using System.Net;

namespace MasterServer;

/// <summary>Checks logins and registers accounts.</summary>
public sealed class ManagerMasterAccounts(ManagerDatabase database, ConfigMaster config, World world)
{
    readonly AccountLimit _limit = new(config.maxLinksPerAddress, world.Clock);

    /// <summary>Apart from the other records of an address, because whoever reaches the limit has often used up his share of the log.</summary>
    readonly LogQuota _refusalRecords = new("Accounts refused because of their address", world.Clock);

    public AccountInfo LoginAccount(string login, string md5Password)
    {
        LoggerAuth.LogInfo($"login start: {Secret.Shorten(login)}");
        var account = database.GetAccount(login);
        if (account.Result == AuthResult.Success && !Secrets.AreEqual(account.Md5Password, md5Password))
            account.Result = AuthResult.LoginWrongPwd;
        return account;
    }

    /// <summary>A login that exists is answered with success and its account, which stays as it is.</summary>
    public AccountInfo RegisterAccount(string login, string md5Password, IPAddress address)
    {
        LoggerAuth.LogInfo($"register start: {Secret.Shorten(login)}");
        var existing = database.GetAccount(login);
        if (existing.Result != AuthResult.NotExist)
            return existing;
        if (_limit.IsReached(address))
        {
            using var records = LogQuota.Enter(_refusalRecords);
            LoggerAuth.LogWarning(
                $"{address} has created {config.maxLinksPerAddress} accounts within ten minutes. If they are honest, raise {nameof(config.maxLinksPerAddress)}."
            );
            existing.Result = AuthResult.Fail;
            return existing;
        }
        var inserted = database.RegisterAccount(login, md5Password);
        if (inserted.Result != AuthResult.Success)
            return inserted;
        _limit.Add(address);
        var account = database.GetAccount(login);
        if (account.Result == AuthResult.Success)
            LoggerAuth.LogInfo($"register : {Secret.Shorten(login)} result Success");
        return account;
    }

    /// <summary>Logs how many accounts were refused. Call it regularly.</summary>
    public void ReportRefusals() => _refusalRecords.WriteSummary();
}
