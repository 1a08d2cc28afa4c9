namespace Client;

/// <summary>No master serves this client's version.</summary>
public class ProjectVersionException(int currentVersion, int newVersion, string? link)
    : Exception($"Project update current:{currentVersion} new:{newVersion}")
{
    /// <summary>Where the current client can be had. Empty if the balancer does not say.</summary>
    public readonly string versionLink = link ?? "";
}

/// <summary>A start step throws this to get the error dialog of a particular kind.</summary>
public class ExceptionErrorTyped(TypeErrorMessage error) : Exception($"{error}")
{
    public readonly TypeErrorMessage error = error;
}

public class RecoverySessionException(string? message = null, Exception? innerException = null) : Exception(message, innerException);
