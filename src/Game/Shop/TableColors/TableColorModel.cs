using Quellin.Look;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>A colour for the felt, and whether the player may use it.</summary>
public sealed class TableColorModel(GetCashItemsInfoResponse.TableColorPrint print, TimeProvider clock) : ICashItem,
    IComparable<TableColorModel>
{
    readonly OwnedTime time = new(clock);

    public int Id => print.Id;
    public int Price => print.Price;
    public int OldPrice => print.DiscountFrom;

    /// <summary>Days that one purchase gives.</summary>
    public int Duration => print.TimeDays;

    public int Order => print.SortOrder;
    public FeltColor Color { get; } = FeltColors.Parse(print.PropertiesPrint?.Color);

    /// <summary>Replaces a selected colour that has expired.</summary>
    public bool IsDefault => print.IsDefault;

    /// <summary>The player has bought it. Remains true after it has expired, until <see cref="Deactivate"/> is called.</summary>
    public bool IsActive { get; private set; }

    public bool IsSelected { get; set; }
    public DateTimeOffset ExpirationDate => time.End;
    public int RemainingSeconds => time.Seconds;

    /// <summary>Free for everybody, without a time limit.</summary>
    public bool Unlimited => Price == 0 && Duration == 0;

    public bool IsExpired => !Unlimited && !time.IsRunning;

    int ICashItem.Days => Duration;
    bool ICashItem.IsNew => false;
    bool ICashItem.IsOwned => !IsExpired;
    int ICashItem.SecondsLeft => RemainingSeconds;

    public void Activate(int seconds)
    {
        time.Seconds = seconds;
        IsActive = true;
    }

    public void Deactivate()
    {
        time.Seconds = 0;
        IsActive = false;
    }

    public static int Priority(TableColorModel model) => (model.Unlimited ? 1000 : 0) + (model.IsActive ? 100 : 0) - model.Order;

    public int CompareTo(TableColorModel? other) => other == null ? 1 : Priority(other).CompareTo(Priority(this));
}
