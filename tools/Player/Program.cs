using Quellin.Player;

var options = new Options(args);
return options.Has("client") ? await ClientRun.Run(options) : 0;
