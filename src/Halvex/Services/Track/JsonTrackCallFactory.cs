namespace Quellin.Halvex.Services;

/// <summary>Makes calls and does nothing with them.</summary>
public sealed class JsonTrackCallFactory : TrackOperations<JsonTrackCall>
{
    protected override JsonTrackCall Take(JsonTrackCall call, SessionCredentialData? sessionOverride)
    {
        call.Credentials = sessionOverride ?? call.Credentials;
        return call;
    }
}
