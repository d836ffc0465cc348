using Quellin.Player;

var options = new Options(args);
if (options.Has("client")) return await ClientRun.Run(options);
return await Games.Run(options) ? 0 : 1;
