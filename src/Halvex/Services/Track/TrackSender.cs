using System;
using System.Collections.Generic;
using System.Linq;
using Quellin.Halvex.Core;

namespace Quellin.Halvex.Services;

/// <summary>Sends calls of several users, with one request for each user.</summary>
sealed class TrackSender(TrackServiceJson trackService, ServiceClientBase serviceClient)
{
    readonly MainLoop loop = MainLoop.Current;

    public void Send(IReadOnlyList<JsonTrackCall> calls, Action<IReadOnlyList<JobOutcome>> end)
    {
        var session = serviceClient.Session!;
        // Calls from before the sign-in are assigned to the current user.
        foreach (var call in calls.Where(call => call.Hvid == 0)) call.Credentials = session.Credentials;
        var outcomes = new JobOutcome[calls.Count];
        var users = calls.Index().GroupBy(place => place.Item.Hvid).Select(user => user.ToList()).ToList();
        int open = users.Count;
        foreach (var user in users)
        {
            var userCalls = user.ConvertAll(place => place.Item);
            var sender = userCalls[0].Hvid == session.Hvid.Value ? session : ServiceSession.Create(FindCredentials(userCalls));
            trackService.LogMulti(userCalls, sender).ContinueWith(sent => loop.Do(() =>
            {
                var outcome = Judge(userCalls, sent);
                foreach (var (i, _) in user) outcomes[i] = outcome;
                if (--open == 0) end(outcomes);
            }));
        }
    }

    /// <summary>The newest valid credentials. Those of an earlier run are invalid if their key is lost.</summary>
    static SessionCredentialData FindCredentials(List<JsonTrackCall> calls) =>
        (calls.FindLast(call => call.Token is not (null or "0")) ?? calls[0]).Credentials;

    static JobOutcome Judge(List<JsonTrackCall> calls, Task<TrackMultiResult> sent)
    {
        if (sent.Status != TaskStatus.RanToCompletion) return JobOutcome.Failed;
        if (!sent.Result.IsSuccessful) return sent.Result.IsRetryable ? JobOutcome.Failed : JobOutcome.Refused;
        var refused = calls.Zip(sent.Result.CallResults).Where(call => !call.Second).Select(call => call.First.TrackType).ToList();
        if (refused.Count > 0)
            Log<BatchedTrackService>.Warn("The service has refused {0} calls: {1}", refused.Count, string.Join(", ", refused.Distinct()));
        return JobOutcome.Delivered;
    }
}
