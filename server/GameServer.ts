import { type Commands, eCmdType } from "../client/message/commands";
import {
  cmdC2G,
  loginC2L2D,
  ProtoMessage,
  readRecordText,
  recordToText,
} from "../client/message/envelope";
import { InitEndGS2C } from "../client/message/game/GLoginMsg";
import { classOfId, MessageBase } from "../client/message/messageBase";
import { Chance, faults } from "../engine/core";
import { Connection, type Link } from "./Connection";
import { type Answer, Player } from "./Player";
import { Refusal, Refused, refuse } from "./refuse";
import type { Settings } from "./settings";

const FIRST_PLAYER_ID = 100_001;

export interface WebRequest {
  query: URLSearchParams;
  body: string;
  /** The host and port by which the client reached this server. */
  origin: URL;
}

export interface WebReply {
  status: number;
  text: string;
}

/** A command without a reply returns nothing; any other returns its answer. */
type CommandHandler<T extends keyof Commands> = (
  player: Player,
  value: Commands[T]["value"],
  strvalue: Commands[T]["strvalue"],
) => [Commands[T]["value2"]] extends [never] ? void : Answer<T>;

type AnyCommandHandler = (player: Player, value: number[], strvalue: string[]) => object | void;
type PlayerHook = (player: Player) => void;
type DayHook = (player: Player, isNewWeek: boolean) => void;

/**
 * The local game server's frame: connections, players in memory, and the road from a request to
 * the feature that answers it. Features enter themselves through the `on…` methods.
 */
export class GameServer {
  readonly players: Player[] = [];
  readonly chance: Chance;

  private readonly commands = new Map<number, AnyCommandHandler>();
  private readonly records = new Map<unknown, (player: Player, record: never) => void>();
  private readonly routes = new Map<string, (request: WebRequest) => unknown>();
  private readonly createHooks: PlayerHook[] = [];
  private readonly enterHooks: PlayerHook[] = [];
  private readonly answeredHooks: PlayerHook[] = [];
  private readonly dayHooks: DayHook[] = [];
  private readonly secondHooks: (() => void)[] = [];
  private login: ((connection: Connection, message: loginC2L2D) => void) | undefined;

  constructor(readonly settings: Settings) {
    this.chance = new Chance().seed(settings.seed);
  }

  /** The server's time in whole seconds. */
  get now(): number {
    return Math.floor(this.settings.nowMs() / 1000);
  }

  onCommand<T extends keyof Commands>(command: T, handler: CommandHandler<T>): void {
    enter(this.commands, command, handler as unknown as AnyCommandHandler, eCmdType[command]);
  }

  /** The record is the handler's own: it may keep it, or send it back. */
  onRecord<R extends MessageBase>(
    kind: new () => R,
    handler: (player: Player, record: R) => void,
  ): void {
    enter(this.records, kind, handler, kind.name);
  }

  /** What the handler returns goes back as JSON. */
  onHttp(path: string, handler: (request: WebRequest) => unknown): void {
    enter(this.routes, path, handler, path);
  }

  onLogin(handler: (connection: Connection, message: loginC2L2D) => void): void {
    this.login = handler;
  }

  /** Runs once for each new player: what a beginner starts with. */
  onCreate(hook: PlayerHook): void {
    this.createHooks.push(hook);
  }

  /** Runs at each login, in the order of the features: the state that the client starts with. */
  onEnter(hook: PlayerHook): void {
    this.enterHooks.push(hook);
  }

  /** Runs after each request of a player that was not refused. */
  onAnswered(hook: PlayerHook): void {
    this.answeredHooks.push(hook);
  }

  /** Runs once on each day of a player: when he is made, at the reset hour, or ahead of his login. */
  onNewDay(hook: DayHook): void {
    this.dayHooks.push(hook);
  }

  beginDay(player: Player, isNewWeek: boolean): void {
    for (const hook of this.dayHooks) hook(player, isNewWeek);
  }

  onSecond(hook: () => void): void {
    this.secondHooks.push(hook);
  }

  findPlayer(username: string): Player | undefined {
    return this.players.find((player) => player.data.username === username);
  }

  /** The account's role on that server, made if there is none. */
  playerOf(account: string, serverId: number): Player {
    let player = this.players.find((one) => one.account === account && one.serverId === serverId);
    if (!player) {
      player = new Player(FIRST_PLAYER_ID + this.players.length, account, serverId);
      player.chance.seed(this.settings.seed + player.id);
      this.players.push(player);
      for (const hook of this.createHooks) hook(player);
      this.beginDay(player, true);
    }
    return player;
  }

  /** Lets a connection act as the player, in place of any other, and sends the starting state. */
  admit(connection: Connection, player: Player): void {
    connection.release();
    player.connection?.close();
    connection.player = player;
    player.connection = connection;
    for (const hook of this.enterHooks) hook(player);
    player.send(new InitEndGS2C());
  }

  /** Whoever hosts the server calls this once a second. */
  tick(): void {
    for (const hook of this.secondHooks) attempt("a server timer", hook);
  }

  /** Takes a new client. Its host hands over each frame, and tells of its end. */
  accept(link: Link): { receive(frame: Uint8Array): void; close(): void } {
    const connection = new Connection(link);
    return { receive: (frame) => this.receive(connection, frame), close: () => connection.close() };
  }

  /** Nothing for an address that no feature serves. */
  answerHttp(url: URL, body: string): WebReply | undefined {
    const handler = this.routes.get(url.pathname);
    if (!handler) return undefined;
    let text = "";
    const refusal = attempt(url.pathname, () => {
      const request = { query: url.searchParams, body, origin: new URL(url.origin) };
      text = JSON.stringify(handler(request)) ?? "";
    });
    return refusal === undefined ? { status: 200, text } : { status: 400, text: refusal };
  }

  private receive(connection: Connection, frame: Uint8Array): void {
    const envelope = decode(frame);
    const { player } = connection;
    if (envelope instanceof loginC2L2D) {
      const refusal = attempt("login", () => this.login?.(connection, envelope));
      if (refusal !== undefined) connection.close();
    } else if (envelope instanceof cmdC2G && player) {
      const isRecord = envelope.mType === eCmdType.oldMsg;
      const refusal = attempt(eCmdType[envelope.mType], () => {
        if (isRecord) this.takeRecord(player, envelope);
        else this.takeCommand(player, envelope);
        for (const hook of this.answeredHooks) hook(player);
      });
      if (refusal) player.pushRefusal(isRecord ? eCmdType.errCode : envelope.mType, refusal);
    } else {
      connection.close();
    }
  }

  private takeCommand(player: Player, { mType, value, strvalue }: cmdC2G): void {
    const handler = this.commands.get(mType) ?? unserved(eCmdType[mType] ?? `command ${mType}`);
    if (!value.every(Number.isFinite)) refuse(Refused.BadRequest);
    const answer = handler(player, value, strvalue);
    if (answer) player.push(mType as keyof Commands, answer as never);
  }

  private takeRecord(player: Player, { value: [msgId], strvalue: [bytes = ""] }: cmdC2G): void {
    const kind = classOfId(msgId) ?? refuse(Refused.BadRequest);
    const handler = this.records.get(kind) ?? unserved(kind.name);
    const record = new kind();
    if (!readAsServer(record, bytes)) refuse(Refused.BadRequest);
    handler(player, record as never);
  }
}

function enter<Key, Value>(table: Map<Key, Value>, key: Key, value: Value, name: string): void {
  if (table.has(key)) throw new Error(`two features answer ${name}`);
  table.set(key, value);
}

function unserved(request: string): never {
  console.warn(`the local server has no answer to ${request}`);
  refuse(Refused.NotOpen);
}

/** Runs a feature's code. Gives the reason if it refuses; a fault of its own is reported too. */
function attempt(what: string, work: () => void): string | undefined {
  try {
    work();
    return undefined;
  } catch (failure) {
    if (failure instanceof Refusal) return failure.message;
    faults.report(failure, `server: ${what}`);
    return String(Refused.ServerFault);
  }
}

function decode(frame: Uint8Array): unknown {
  try {
    return ProtoMessage.getIns().decode(frame);
  } catch {
    return undefined;
  }
}

/** The server's limits hold for this read only: in tests the client shares the process. */
function readAsServer(record: MessageBase, bytes: string): boolean {
  MessageBase.isServer = true;
  try {
    if (!readRecordText(record, bytes)) return false;
    // A text can arrive that is too long to be sent. Kept or echoed, it would break every answer.
    recordToText(record);
    return true;
  } catch {
    return false;
  } finally {
    MessageBase.isServer = false;
  }
}
