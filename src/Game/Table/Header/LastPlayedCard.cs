/*
 * Shows a played card face up or, for null, its back, and can fade from one card to the next.
 */
using Quellin.Engine;
using Quellin.Framework;

namespace Quellin.Game;

/// <summary>One card of the last trick. It lies face down until there was one.</summary>
public sealed class LastPlayedCard : KeltraCard
{
    const float FadeDuration = 0.08f, FadeOutValue = 0.5f;

    public LastPlayedCard()
    {
        Scale = new(124 / Tall);
        ShowCardBack();
    }

    public void SetCard(CardModel? model, bool animate)
    {
        // A fade still running would otherwise put its older card on later, and could leave this
        // one half faint.
        KillMotions();
        Alpha = 1;
        if (model == null) ShowCardBack();
        else if (animate)
        {
            // The card is swapped at its faintest, after 0.08 seconds.
            new Timeline(this)
                .Append(FadeTo(FadeOutValue, FadeDuration)).Call(() => Show(model))
                .Append(FadeTo(1, FadeDuration));
        }
        else Show(model);
    }

    void Show(CardModel model)
    {
        Initialize(model.GetSuitType(), model.GetRankType());
        Angles = default;
    }

    void ShowCardBack() => Angles = new(0, 180, 0);
}
