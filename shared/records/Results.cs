namespace proto;

public class CommonResultSendData;

/// <summary>First line of every answer of the social server; never asked for by itself. Below 0 the call has failed.</summary>
[Method(18)]
public class CommonResultReceiveData
{
    public int res_code;
    public string res_str;
    public int patch_version;
}

[Method(21)]
public class ErrorResultSendData;

/// <summary>Body of an answer with status 403 or 405.</summary>
public class ErrorResultReceiveData
{
    public int err_no;
    public string err_str;
}
