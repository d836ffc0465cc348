namespace Quellin.Game;

/// <summary>The tokens of the game and its events at the attribution service.</summary>
public static class AttributionConstants
{
    public const string KEY = "quellin0desk";

    public const string POST_INSTALL = "pi4k7w";
    public const string FB_LOGIN = "fb2m9x";
    public const string GUEST_LOGIN = "gl6t3c";
    public const string FIRST_GAME_END = "ge8r1v";
    public const string SECOND_WIN = "sw5n2h";
    public const string PURCHASE = "pu9d4z";
    public const string LEVEL_3_REACH = "l3q7jb";

    // The names of preferences that are set when something has been done once.
    public const string INSTALLED = "adjust_install";
    public const string LOGIN_FB_OR_GUEST = "attribution-login-fb-or-guest";
    public const string FIRST_WIN = "first-win";
}
