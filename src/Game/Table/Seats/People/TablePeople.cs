using Quellin.Look;

namespace Quellin.Game;

public sealed class TablePeople(SocialPanel panel) : ITableAddOn
{
    public bool InPractice => true;

    public void AddTo(TableScreen table)
    {
        table.Panels.Add(panel);
        table.Header.AddTool(Icon.Friends, "People at this table", panel.Open, order: 1);
    }
}
