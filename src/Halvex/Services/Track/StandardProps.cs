using System.Globalization;
using Quellin.Halvex.Web;

namespace Quellin.Halvex.Services;

/// <summary>Writes the sender of a request.</summary>
public abstract class StandardPropsStrategyBase
{
    public abstract void Write(JsonFragment request, ServiceSession session, bool writeOverrideSnid, bool writeHvid);

    protected static string Number(int value) => value.ToString(CultureInfo.InvariantCulture);
}

public sealed class Draft4StandardPropsStrategy : StandardPropsStrategyBase
{
    public override void Write(JsonFragment request, ServiceSession session, bool writeOverrideSnid, bool writeHvid)
    {
        if (writeOverrideSnid) request.Put("overrideSnid", Number((int)session.Snid));
        if (writeHvid) request.Put("hvid", session.UserId);
        request.Put("clientId", Number((int)DeviceInfo.ClientId));
    }
}

/// <summary>Also writes the network with which the user signed in.</summary>
public sealed class Draft5StandardPropsStrategy : StandardPropsStrategyBase
{
    public override void Write(JsonFragment request, ServiceSession session, bool writeOverrideSnid, bool writeHvid)
    {
        if (writeOverrideSnid) request.Put("overrideSnid", Number((int)Snid.Halvex));
        if (writeHvid) request.Put("hvid", session.UserId);
        request.Put("primarySn", (int)session.Snid);
        request.Put("primaryHvid", session.Hvid.Value);
        request.Put("clientId", Number((int)DeviceInfo.ClientId));
    }
}
