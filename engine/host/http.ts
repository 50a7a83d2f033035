import { line } from "./line";

export interface HttpRequest {
  method: "GET" | "POST";
  url: string;
  body?: string;
  headers?: Record<string, string>;
}

export interface HttpReply {
  ok: boolean;
  text: string;
  /** No answer has come, nor its whole text: another try may bring it. */
  isLost?: boolean;
}

export type HttpTransport = (request: HttpRequest) => Promise<HttpReply>;

/** Web requests. They never reject: what fails on the way answers `ok: false`. */
export const http = {
  /** Tests put the local server here. */
  transport: fetchTransport as HttpTransport,
  /** A line that brings nothing for so long is given up, however slow one may be that still brings something. */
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
    return { ok: false, text: "", isLost: true };
  }
}

async function fetchTransport({ url, ...init }: HttpRequest): Promise<HttpReply> {
  const abort = new AbortController();
  const wait = () => setTimeout(() => abort.abort(), http.patienceMs);
  let deadline = wait();
  try {
    const response = await fetch(url, { ...init, signal: abort.signal });
    const reader = response.body?.getReader();
    const decoder = new TextDecoder();
    let text = "";
    for (let part = await reader?.read(); part?.value; part = await reader?.read()) {
      clearTimeout(deadline);
      deadline = wait();
      line.arrivals++;
      text += decoder.decode(part.value, { stream: true });
    }
    return { ok: response.ok, text: text + decoder.decode() };
  } finally {
    clearTimeout(deadline);
  }
}
