import {
  http,
  type HttpReply,
  type HttpRequest,
  Socket,
  type TransportEvents,
} from "../engine/host";
import { GameSocketManager } from "../client/loginmodule/manager/GameSocketManager";
import { cmdC2G, changeG2C, ProtoMessage } from "../client/message/envelope";
import { eCmdType } from "../client/message/commands";
import { clock } from "../engine/core";
import type { GameServer } from "../server/GameServer";
import { Refused } from "../server/refuse";

const ORIGIN = "http://localhost:8080";

/**
 * The road between client and server in one process. Everything crosses as bytes and arrives in
 * the next frame, so a request has its reply after two.
 */
export class MemoryNetwork {
  /** Off: no new connection or web request gets through. */
  isUp = true;
  /** On: what is on its way waits there, as on a phone in a lift. */
  isHeld = false;
  /** Asked of every request: true refuses it, before any feature has seen it. */
  refuses: ((request: cmdC2G) => boolean) | undefined;
  /** Asked of every request that the server has dealt with: true cuts the line before its answer has left. */
  losesAnswer: ((request: cmdC2G) => boolean) | undefined;

  private isBreaking = false;
  private inFlight: (() => void)[] = [];
  /** The clients that are still to hear of their connection's end: that is never lost. */
  private readonly ends: (() => void)[] = [];
  private readonly hangUps = new Set<() => void>();
  private readonly silenced = new WeakSet<() => void>();
  private lastSecond: number;

  constructor(
    /** Another may take its place once the connections are cut. */
    public server: GameServer,
    private readonly files: ReadonlyMap<string, string>,
  ) {
    this.lastSecond = server.now;
    Socket.transport = (_url, events) => this.connect(events);
    http.transport = async (request) => this.answer(request);
    clock.on("input", this, this.deliver);
  }

  /** Cuts every open connection; what is on its way is lost. */
  cut(): void {
    this.isBreaking = false;
    this.inFlight = [];
    for (const hangUp of this.hangUps) hangUp();
  }

  /** Every open connection carries nothing from now on, and neither end is told. */
  silence(): void {
    for (const hangUp of this.hangUps) this.silenced.add(hangUp);
  }

  private connect(events: TransportEvents) {
    if (!this.isUp) {
      this.inFlight.push(events.error, events.close);
      return { send() {}, close() {} };
    }
    const carry = (arrive: () => void): void => {
      this.inFlight.push(() => this.silenced.has(client.close) || arrive());
    };
    const client = this.server.accept({
      send: (frame) => carry(() => events.message(frame)),
      close: () => {
        this.hangUps.delete(client.close);
        this.ends.push(() => this.silenced.has(client.close) || events.close());
      },
    });
    this.hangUps.add(client.close);
    this.inFlight.push(events.open);
    return {
      send: (frame: Uint8Array) => {
        const sent = frame.slice();
        const asked = this.refuses && requestIn(sent);
        const refusal = asked && this.refuses?.(asked) ? refusalOf(asked) : undefined;
        const refuse = (): void => {
          events.message(refusal!);
          GameSocketManager.ins.heard--; // the server has not sent it
        };
        if (refusal) return carry(() => this.inFlight.push(refuse));
        carry(() => {
          client.receive(sent);
          const request = this.losesAnswer && requestIn(sent);
          if (request && this.losesAnswer?.(request)) this.isBreaking = true;
        });
      },
      close: () => carry(client.close),
    };
  }

  private answer({ url, body = "" }: HttpRequest): HttpReply {
    if (!this.isUp) return { ok: false, text: "", isLost: true };
    const address = new URL(url, ORIGIN);
    const file = this.files.get(decodeURI(address.pathname.slice(1)));
    if (file !== undefined) return { ok: true, text: file };
    const reply = this.server.answerHttp(address, body);
    return { ok: reply?.status === 200, text: reply?.text ?? "" };
  }

  private deliver(): void {
    if (!this.isHeld)
      for (const arrive of [...this.inFlight.splice(0), ...this.ends.splice(0)]) arrive();
    if (this.isBreaking) this.cut();
    if (this.server.now === this.lastSecond) return;
    this.lastSecond = this.server.now;
    this.server.tick();
  }
}

/** Nothing for what is no request of a player. */
function requestIn(frame: Uint8Array): cmdC2G | undefined {
  const request = ProtoMessage.getIns().decode(frame.slice());
  return request instanceof cmdC2G ? request : undefined;
}

/** What the server would send if it refused. */
function refusalOf(request: cmdC2G): Uint8Array {
  const mType = request.mType === eCmdType.oldMsg ? eCmdType.errCode : request.mType;
  const answer = { mType, value2: [0], value1: [String(Refused.ConditionUnmet)] };
  return ProtoMessage.getIns().encode(Object.assign(new changeG2C(), answer)).slice();
}
