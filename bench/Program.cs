using Lanternhold.Engine;

Host.Start();
Host.End();
