/*
 * Asks the current device for its screen at each read, without the cache and the checks for
 * negative values in DeviceInfo.
 */
using System;
using System.Runtime.CompilerServices;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Web;

/// <summary>The current size of the screen in pixels. Unknown values are 0.</summary>
public static class ScreenInfo
{
    public static int Width => Ask(device => device.ScreenWidth);
    public static int Height => Ask(device => device.ScreenHeight);
    public static double Dpi => Ask(device => device.ScreenDpi);

    static T Ask<T>(Func<DeviceInfoBase, T> ask, [CallerMemberName] string name = "") where T : struct
    {
        try { return ask(DeviceInfo.BaseInstance); }
        catch (Exception e)
        {
            Log<DeviceInfoLog>.Error(e, $"{nameof(ScreenInfo)}.{name} threw an exception.");
            // Gives 0 for int and double, the types used above.
            return default;
        }
    }
}
