using Quellin.Player;

var options = new Options(args);
if (options.Has("client")) return ClientRun.Run(options);
if (options.Has("hostile")) return await Hostile.Run(options) ? 0 : 1;
return await Games.Run(options) ? 0 : 1;
