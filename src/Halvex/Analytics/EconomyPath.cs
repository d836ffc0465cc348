using Quellin.Halvex.Core;
using Quellin.Halvex.Services;

namespace Quellin.Halvex.Analytics;

static class EconomyPath
{
    const char FeatureMark = '@';

    /// <summary>Reads "category/category@feature".</summary>
    /// <returns>Null if there is no category or more than one feature.</returns>
    public static Taxonomy? Parse(string path)
    {
        string[] parts = path.Split(FeatureMark);
        string categories = parts[0];
        if (!Preconditions.True(parts.Length <= 2, "Category can contain only at most one '@featureName'.")) return null;
        if (!Preconditions.NotNullOrEmpty(categories, "Category should be set, even if there is an @feature name.")) return null;
        if (!Preconditions.False(categories.Contains('\\'), "Category should be using '/' and not '\\'.")) return null;
        var taxonomy = AnalyticsService.Describe(categories.Split('/'));
        if (!Preconditions.NotNull(taxonomy.Kingdom, "Non empty top category should be provided.")) return null;
        return taxonomy with { Genus = parts.Length == 2 ? FeatureMark + parts[1] : null };
    }
}
