/*
 * Draws the felt and keeps its colour in step with the player's choice. The mediator looks for the
 * selected colour at registration and after each change of colour or catalogue. It also stores the
 * colour as text, to bridge the time until the catalogue arrives.
 */
using Quellin.Engine;
using Quellin.Look;
using Quellin.Wiring;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The table itself, in the colour that the player has chosen.</summary>
public sealed class TableBackground : Node
{
    public FeltColor Color
    {
        get;
        set
        {
            if (Set(ref field, value)) Redraw();
        }
    } = Felt.Colors[0];

    protected override void Draw(SKCanvas canvas) => Felt.Draw(canvas, new(0, 0, Size.X, Size.Y), Color, Stage.Height);
}

public sealed class TableBackgroundMediator(TableBackground view, ITableColorService colors, Preferences preferences,
    TableColorChangedSignal changed, CashItemsChangedSignal catalogueChanged) : Mediator
{
    const string LastTableColor = "LastTableColor";

    protected override void OnRegister()
    {
        // Comes before the first ShowColor, so that a selected colour that has expired is replaced
        // before the table is painted.
        colors.Validate();
        Listen(changed, ShowColor);
        Listen(catalogueChanged, ShowColor);
        ShowColor();
    }

    void ShowColor()
    {
        if (colors.AllTableColors.FirstOrDefault(color => color.IsSelected) is { } chosen)
        {
            view.Color = chosen.Color;
            preferences.Set(LastTableColor, FeltColors.TextOf(chosen.Color));
        }
        else
        {
            // Until the catalogue has arrived it isn't known which colours this player may use.
            bool isCatalogueMissing = colors.AllTableColors.Count == 0;
            // With a catalogue but no selected colour, the stored text is ignored and null yields
            // the usual felt.
            view.Color = FeltColors.Parse(isCatalogueMissing ? preferences.Get(LastTableColor, "") : null);
        }
    }
}
