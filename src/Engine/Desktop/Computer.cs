using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Quellin.Engine;

/// <summary>What the operating system knows about the player's computer.</summary>
public static unsafe class Computer
{
    /// <summary>The player's preferred language, such as hu-HU; empty if it is unknown.</summary>
    public static string Locale
    {
        get
        {
            int count;
            var all = SDL_GetPreferredLocales(&count);
            if (all == null) return "";
            string? language = count > 0 ? Marshal.PtrToStringUTF8((nint)all[0]->language) : "";
            string? country = count > 0 ? Marshal.PtrToStringUTF8((nint)all[0]->country) : null;
            SDL_free(all);
            return country == null ? language ?? "" : $"{language}-{country}";
        }
    }

    /// <summary>Reads an environment variable and removes it, so that programs started from here don't inherit it.</summary>
    public static string? TakeFromEnvironment(string variable)
    {
        string? value = Environment.GetEnvironmentVariable(variable);
        Environment.SetEnvironmentVariable(variable, null);
        SDL_unsetenv_unsafe(variable); // .NET changes only its own copy
        return value;
    }

    /// <summary>The size of the display in pixels, and its pixels per inch; zeros before a window was opened.</summary>
    public static (int Width, int Height, float Dpi) Display
    {
        get
        {
            const float plain = 96; // dots to an inch at a scale of 1
            var display = SDL_GetPrimaryDisplay();
            var mode = display == 0 ? null : SDL_GetDesktopDisplayMode(display);
            return mode == null ? default : (mode->w, mode->h, SDL_GetDisplayContentScale(display) * plain);
        }
    }
}
