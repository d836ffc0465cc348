namespace Quellin.Game;

/// <summary>How often the player may see special offers.</summary>
public sealed class SpecialOfferSettings
{
    /// <summary>Between two logins.</summary>
    public int view_per_session { get; set; }

    public int view_per_day { get; set; }
}
