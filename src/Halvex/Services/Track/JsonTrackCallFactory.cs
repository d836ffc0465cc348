namespace Quellin.Halvex.Services;

/// <summary>Creates calls without sending them.</summary>
public sealed class JsonTrackCallFactory : TrackOperations<JsonTrackCall>
{
    protected override JsonTrackCall Take(JsonTrackCall call, SessionCredentialData? sessionOverride)
    {
        call.Credentials = sessionOverride ?? call.Credentials;
        return call;
    }
}
