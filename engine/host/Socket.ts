import { EventDispatcher } from "../core";

/** What a transport tells the socket. None of these is called before `connect` has returned. */
export interface TransportEvents {
  open(): void;
  message(bytes: Uint8Array): void;
  error(): void;
  close(): void;
}

export interface Connection {
  send(bytes: Uint8Array): void;
  close(): void;
}

/** Opens one connection. One that fails tells `error`, then `close`. */
export type Transport = (url: string, events: TransportEvents) => Connection;

/** A binary connection with the events "open", "message" (a Uint8Array), "error" and "close". */
export class Socket extends EventDispatcher {
  static readonly OPEN = "open";
  static readonly MESSAGE = "message";
  static readonly ERROR = "error";
  static readonly CLOSE = "close";

  /** Tests put the local server here. */
  static transport: Transport = webSocketTransport;

  connected = false;
  private connection: Connection | undefined;

  /** Replaces the connection; nothing more is heard of the old one. */
  connect(url: string): void {
    this.abandon();
    const isCurrent = () => this.connection === connection;
    const connection: Connection = Socket.transport(url, {
      open: () => {
        if (!isCurrent()) return;
        this.connected = true;
        this.event(Socket.OPEN);
      },
      message: (bytes) => isCurrent() && this.connected && this.event(Socket.MESSAGE, bytes),
      error: () => isCurrent() && this.event(Socket.ERROR),
      close: () => {
        if (!isCurrent()) return;
        this.connection = undefined;
        this.connected = false;
        this.event(Socket.CLOSE);
      },
    });
    this.connection = connection;
  }

  /** False, and nothing sent, when the connection is not open. */
  send(bytes: Uint8Array): boolean {
    if (this.connected) this.connection?.send(bytes);
    return this.connected;
  }

  /** Closes; "close" follows when the transport is done. */
  close(): void {
    this.connected = false;
    this.connection?.close();
  }

  /** Closes without any further event. */
  abandon(): void {
    const { connection } = this;
    this.connection = undefined;
    this.connected = false;
    connection?.close();
  }
}

export function webSocketTransport(url: string, events: TransportEvents): Connection {
  let socket: WebSocket;
  try {
    socket = new WebSocket(url);
  } catch (error) {
    // A malformed address, or a plain one on a secure page, fails like any other connection.
    console.warn(`Cannot connect to ${url}:`, error);
    queueMicrotask(() => {
      events.error();
      events.close();
    });
    return { send() {}, close() {} };
  }
  socket.binaryType = "arraybuffer";
  socket.onopen = () => events.open();
  socket.onerror = () => events.error();
  socket.onclose = () => events.close();
  socket.onmessage = ({ data }) => {
    if (data instanceof ArrayBuffer) events.message(new Uint8Array(data));
  };
  return {
    send: (bytes) => socket.send(bytes as Uint8Array<ArrayBuffer>),
    close: () => socket.close(),
  };
}
