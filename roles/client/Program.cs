Console.Error.WriteLine("crossfray-client: there is nothing to show yet.");
return 1;
