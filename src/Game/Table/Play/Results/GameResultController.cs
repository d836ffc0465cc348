#pragma warning disable CA1822, IDE0060 // its members are filled in next
namespace Quellin.Game;

public sealed class GameResultController
{
    public void Show(GameResultData data, Action onComplete, bool autoClose) => onComplete();
}
