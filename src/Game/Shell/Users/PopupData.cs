namespace Quellin.Game;

/// <summary>The popups that the login response offers for the lobby.</summary>
public sealed class PopupData
{
    public DailyBonusData? dailybonus { get; set; }
    public RatePopupData? rate { get; set; }
    [Lenient] public HttpLoginAdsModel? ads { get; set; }

    public bool HasDailyBonus => dailybonus?.available == true;
}

public sealed class RatePopupData
{
    public bool show { get; set; }
}
