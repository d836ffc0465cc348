using Quellin.Controls;
using Quellin.Engine;

namespace Quellin.Gallery;

/// <summary>Scrolls the lobby's rooms from one end to the other and back.</summary>
sealed class ScrollPage() : LobbyPage("Scroll")
{
    protected override IEnumerator<Wait> Play()
    {
        var rooms = Find<ScrollView>()!;
        while (true)
        {
            yield return Wait.For(rooms.ScrollTo(rooms.Range, 1));
            yield return Wait.For(rooms.ScrollTo(default, 1));
        }
    }
}
