namespace ApplicationSystems;

public enum TypeLogin
{
    Android = 0,
    Pc = 1,
}

/// <summary>Several platform logins of one account. Both texts are sequences of parts of the form "Kind=value;".</summary>
public class HybridId(string id, string pwd)
{
    public string id = id;
    public string pwd = pwd;

    public void Add(TypeLogin loginType, string nId, string nPwd)
    {
        if (id.Contains(nId))
            return;
        id += $"{loginType}={nId};";
        pwd += $"{loginType}={nPwd};";
    }

    public List<TypeLogin> GetExistTypes() => [.. Enum.GetValues<TypeLogin>().Where(type => TryGetId(type, out _))];

    /// <summary>Gives the whole part, its kind included.</summary>
    public bool TryGetId(TypeLogin type, out string resultId) => TryGetPart(id, type, out resultId);

    /// <inheritdoc cref="TryGetId"/>
    public bool TryGetPass(TypeLogin type, out string pass) => TryGetPart(pwd, type, out pass);

    static bool TryGetPart(string parts, TypeLogin type, out string part)
    {
        part = Array.Find(parts.Split(';'), part => part.StartsWith($"{type}=", StringComparison.Ordinal)) ?? "";
        return part.Length > 0;
    }
}
