using System.Security.Cryptography;
using System.Text;

namespace Quellin.Player;

/// <summary>The results of all tables.</summary>
sealed class Report(TargetServer target, IReadOnlyCollection<Party> parties, TimeSpan time)
{
    readonly SocketPlayer[] players = [.. parties.SelectMany(party => party.Players)];

    public int Games => parties.Sum(party => party.Observer.Games);
    public int Errors => target.Errors.Count + parties.Count(party => party.HasFailed);
    public int ScoreDifferences => players.Sum(player => player.ScoreDifferences);
    public long ChipsDifference => players.Sum(player => player.ChipsDifference);
    public IEnumerable<double> Answers => players.SelectMany(player => player.Answers);
    public int SnapshotDifferences => parties.Sum(party => party.SnapshotDifferences);

    /// <summary>A hash of all messages of the games, without chips.</summary>
    public string Digest => Convert.ToHexStringLower(SHA256.HashData(Encoding.ASCII.GetBytes(string.Concat(parties.Select(party => party.Digest))))[..8]);

    public bool IsGood => Answers.Any() && Errors + ScoreDifferences + ChipsDifference + SnapshotDifferences == 0;

    /// <summary>The messages after which connections were cut, and the differences in the snapshots afterwards.</summary>
    public string Drops => $"cut after {string.Join(", ", players.SelectMany(player => player.Cuts).GroupBy(cut => cut.Key).OrderBy(cuts => cuts.Key)
        .Select(cuts => $"{cuts.Key}: {cuts.Sum(cut => cut.Value)}"))}\nsnapshots {parties.Sum(party => party.Snapshots)} differences {SnapshotDifferences}";

    public override string ToString() => $"games {Games} errors {Errors} score differences {ScoreDifferences} chips difference {ChipsDifference}"
        + $" rounds a game {parties.Sum(party => party.Observer.Rounds) / (double)Math.Max(1, Games):0.00} seconds {time.TotalSeconds:0.0} digest {Digest}";
}
