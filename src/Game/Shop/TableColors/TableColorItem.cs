/*
 * Draws one colour as a cell with its name, its price or remaining time, and a tick if it is
 * selected. The state lives in the TableColorModel, so whoever changes the model has to call
 * Refresh to bring ticker and picture up to date. A click reports the id to onClick or onBuy,
 * depending on whether the player owns the colour. The ticker reports the end of the time through
 * Expire.
 */
using System.Globalization;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>One colour in the table's settings: to choose, or to buy if the player doesn't have it.</summary>
public sealed class TableColorItem : Control
{
    const float Radius = 16, Foot = 13; // from the lower edge to the middle of the line there

    static readonly TextStyle ColorName = Text.Small with { Size = 14 };

    readonly CashItemTimer ticker = new(13);
    readonly Action<int> onClick, onBuy, onExpire;

    public TableColorItem(TableColorModel model, Action<int> onClick, Action<int> onBuy, Action<int> onExpire)
    {
        Model = model;
        this.onClick = onClick;
        this.onBuy = onBuy;
        this.onExpire = onExpire;
        Name = model.Color.Name;
        Size = new(84, 92);
        Add(ticker, Place.Bottom(Foot));
        ticker.Expired += Expire;
        Refresh(isBeingBought: false);
    }

    public TableColorModel Model { get; }

    /// <summary>
    /// IsActive outlasts the paid time until the model is deactivated, so an expired colour that is
    /// still selected counts as owned and shows no price.
    /// </summary>
    bool IsOwned => Model.IsActive || Model.Unlimited;

    protected override float AlphaWhenOff => 0.7f;

    /// <param name="isBeingBought">The server hasn't answered yet.</param>
    public void Refresh(bool isBeingBought)
    {
        // Blocks clicks during an open purchase, so that the same colour isn't ordered twice.
        Usable = !isBeingBought;
        // Time runs just for bought colours with a limit. In the other cases Draw writes the
        // duration in the ticker's place.
        ticker.Active = Model is { IsActive: true, Unlimited: false };
        if (ticker.Active) ticker.SetTime(Model.RemainingSeconds);
        Redraw();
    }

    protected override void Click()
    {
        if (IsOwned) onClick(Model.Id);
        else onBuy(Model.Id);
    }

    protected override void Draw(SKCanvas canvas)
    {
        bool isLit = Model.IsSelected || State is Press.Hover or Press.Pressed;
        Brush.Shadow(canvas, Area, Radius, 5);
        Felt.Swatch(canvas, Area, Radius, Model.Color);
        // The clip keeps the dark layers inside the rounded corners. It has to end before the
        // outline, the name and the tick, which reach beyond the cell and would be cut off.
        canvas.Save();
        Brush.Clip(canvas, Area, Radius);
        if (!IsOwned) canvas.DrawRect(Area, Brush.Fill(Palette.Night.Fade(0.3f)));
        // The strip is 2 * 13 = 26 high, from 66 to 92, so text at Foot sits in its middle.
        canvas.DrawRect(new(0, Size.Y - 2 * Foot, Size.X, Size.Y), Brush.Fill(Palette.Night.Fade(0.55f)));
        canvas.Restore();
        var outline = isLit ? Palette.Gold : Palette.Paper.Fade(0.35f);
        canvas.DrawRoundRect(Area, Radius, Radius, Brush.Line(outline, Model.IsSelected ? 4 : 1.5f));
        if (!ticker.Active) Text.Draw(canvas, Duration, Area.MidX, Size.Y - Foot, Text.Tag, Palette.Paper, Align.Center);
        if (!IsOwned) DrawPrice(canvas);
        var ink = Model.IsSelected ? Palette.Glow : Palette.Mist;
        // Stands 15 below the cell's lower edge, at 107. The panel's rows are 126 high to leave
        // room for it.
        Text.Draw(canvas, Model.Color.Name, Area.MidX, Size.Y + 15, ColorName, ink, Align.Center);
        if (Model.IsSelected) DrawTick(canvas);
        DrawFocus(canvas, Area, Radius);
    }

    string Duration => Model.Unlimited ? "Unlimited" : $"{Model.Duration} Days";

    void DrawPrice(SKCanvas canvas)
    {
        Icons.Draw(canvas, Icon.Lock, Area.MidX, 16, 20, Palette.Glow);
        var plate = new SKRect(9, 31, Size.X - 9, 59);
        // A colour can cost nothing and still have a limit: price 0 with 3 days isn't Unlimited,
        // so it is marked FREE until it has been activated.
        bool isFree = Model.Price == 0;
        var color = isFree ? Palette.Leaf : Palette.Gold;
        Brush.Shade(canvas, plate, 14, color.Lighter(0.12f), color);
        var style = Text.Small with { Weight = Weight.Black };
        if (isFree) Text.Draw(canvas, "FREE", plate.MidX, plate.MidY, style, Palette.Paper, Align.Center);
        else
        {
            string price = Model.Price.ToString(CultureInfo.InvariantCulture);
            Amounts.Draw(canvas, Token.Cash, price, plate.MidX, plate.MidY, style, Palette.Cocoa);
        }
    }

    void DrawTick(SKCanvas canvas)
    {
        // Centred close to the upper right corner, so part of the mark lies outside the cell. The
        // panel's Edge keeps that part visible.
        Brush.Disc(canvas, Size.X - 4, 4, 14, Palette.Gold, Palette.Amber);
        Icons.Draw(canvas, Icon.Check, Size.X - 4, 4, 18, Palette.Cocoa);
    }

    // The selected colour stays on the table until the player leaves, even if it has expired.
    void Expire()
    {
        // The panel's mediator answers by deactivating the model, which clears IsActive. A further
        // call for the same colour therefore does nothing.
        if (Model is { IsSelected: false, IsActive: true }) onExpire(Model.Id);
    }
}
