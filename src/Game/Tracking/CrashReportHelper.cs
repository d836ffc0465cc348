using System.Globalization;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>Passes the log and the user's id on to the crash reporter.</summary>
public sealed class CrashReportHelper
{
    public CrashReportHelper(ICrashReporter reporter, IKeltraLogger logger, HalvexModel halvex, LoginSuccessSignal loginSuccess)
    {
        logger.LogListener += line =>
        {
            if (line != "") reporter.Log(line);
        };
        logger.FaultListener += reporter.LogException;
        loginSuccess.Add((_, _) => reporter.SetUserId(halvex.Hvid.ToString(CultureInfo.InvariantCulture)));
    }
}
