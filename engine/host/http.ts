export interface HttpRequest {
  method: "GET" | "POST";
  url: string;
  body?: string;
  headers?: Record<string, string>;
}

export interface HttpReply {
  ok: boolean;
  text: string;
}

export type HttpTransport = (request: HttpRequest) => Promise<HttpReply>;

/** Web requests. They never reject: what fails on the way answers `ok: false`. */
export const http = {
  /** Tests put the local server here. */
  transport: fetchTransport as HttpTransport,
  /** Longer than this, a player on a poor line has given up. */
  patienceMs: 15_000,

  get(url: string): Promise<HttpReply> {
    return ask({ method: "GET", url });
  },

  post(url: string, body: string, headers?: Record<string, string>): Promise<HttpReply> {
    return ask({ method: "POST", url, body, headers });
  },
};

async function ask(request: HttpRequest): Promise<HttpReply> {
  try {
    return await http.transport(request);
  } catch {
    return { ok: false, text: "" };
  }
}

async function fetchTransport({ url, ...init }: HttpRequest): Promise<HttpReply> {
  const abort = new AbortController();
  const deadline = setTimeout(() => abort.abort(), http.patienceMs);
  try {
    const response = await fetch(url, { ...init, signal: abort.signal });
    return { ok: response.ok, text: await response.text() };
  } finally {
    clearTimeout(deadline);
  }
}
