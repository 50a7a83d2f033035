import { type Commands, eCmdType } from "../client/message/commands";
import {
  cmdC2G,
  loginC2L2D,
  ProtoMessage,
  readRecordText,
  recordToText,
} from "../client/message/envelope";
import { GetSvrTimeGS2C } from "../client/message/game/GCommonMsg";
import { InitEndGS2C } from "../client/message/game/GLoginMsg";
import { classOfId, MessageBase } from "../client/message/messageBase";
import { Chance, faults } from "../engine/core";
import { enterAlarms } from "./alarm";
import { attempt } from "./attempt";
import { Connection, type Link } from "./Connection";
import { newLuck } from "./luck";
import type { Answer, Player } from "./Player";
import { Population } from "./Population";
import { Refused, refuse } from "./refuse";
import { Schedule } from "./Schedule";
import type { Settings } from "./settings";
import { stateOf } from "./state";
import { Archive, type States } from "./store/Archive";
import type { Store } from "./store/Store";

const worldOf = stateOf("origin", (server: GameServer) => ({
  openedAt: server.now,
  chance: newLuck(server),
}));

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
export type CommandHandler<T extends keyof Commands> = (
  player: Player,
  value: Commands[T]["value"],
  strvalue: Commands[T]["strvalue"],
) => [Commands[T]["value2"]] extends [never] ? void : Answer<T>;

type AnyCommandHandler = (player: Player, value: number[], strvalue: string[]) => object | void;
type PlayerHook = (player: Player) => void;
type DayHook = (player: Player, isNewWeek: boolean) => void;

/**
 * The local game server's frame: connections, players, lasting state, and the road from a request to
 * the feature that answers it. Features enter themselves through the `on…` methods.
 */
export class GameServer {
  readonly archive: Archive;
  readonly states: States;
  readonly schedule: Schedule;

  private readonly population: Population;
  private readonly commands = new Map<number, AnyCommandHandler>();
  private readonly records = new Map<unknown, (player: Player, record: never) => void>();
  private readonly routes = new Map<string, (request: WebRequest) => unknown>();
  private readonly createHooks: PlayerHook[] = [];
  private readonly wakeHooks: PlayerHook[] = [];
  private readonly enterHooks: PlayerHook[] = [];
  private readonly requestHooks: PlayerHook[] = [];
  private readonly answeredHooks: PlayerHook[] = [];
  private readonly dayHooks: DayHook[] = [];
  private readonly secondHooks: (() => void)[] = [];
  /** What nobody answers, and the console has heard of. */
  private readonly unserved = new Set<string>();
  private login: ((connection: Connection, message: loginC2L2D) => void) | undefined;

  /** While the store refuses to write, since when: all that happens is lost with the process. */
  unkeptSince: number | undefined;

  constructor(
    readonly settings: Settings,
    store: Store,
  ) {
    this.archive = new Archive(store);
    this.states = this.archive.statesOf("world");
    this.schedule = new Schedule(this.archive.statesOf("clock"), settings.nowMs);
    this.population = new Population(this, (player) => {
      for (const hook of this.createHooks) hook(player);
      this.beginDay(player, true);
    });
    worldOf(this);
    enterAlarms(this);
  }

  /** The server's time in whole seconds. */
  get now(): number {
    return this.schedule.now;
  }

  /** When the world was first started. */
  get openedAt(): number {
    return worldOf(this).openedAt;
  }

  get chance(): Chance {
    return worldOf(this).chance;
  }

  /** The id of the server of the list that new roles are offered. */
  get newestRealm(): number {
    return this.settings.realms.lastIndexOf("open") + 1;
  }

  /** The roles of real accounts. Whoever has been deleted is found by his name only. */
  get players(): readonly Player[] {
    return this.population.players;
  }

  /** Those too that have been deleted. */
  get roles(): readonly Player[] {
    return this.population.roles;
  }

  get online(): Player[] {
    return this.players.filter((player) => player.connection);
  }

  /** The players whom nobody plays, the lowest level first. They are made when first asked for. */
  get residents(): readonly Player[] {
    return this.population.residents;
  }

  /** Whether somebody has asked for them in this process. */
  get hasResidents(): boolean {
    return this.population.hasResidents;
  }

  get everybody(): Player[] {
    return [...this.players, ...this.residents];
  }

  /** For what each login asks: without the residents, unless they are there already. */
  get everybodyKnown(): Player[] {
    return this.population.known;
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

  /** Runs once for each resident, also in a world that is older than the hook. `name` is stored. */
  onResident(name: string, hook: PlayerHook): void {
    this.population.onResident(name, hook);
  }

  /** Runs once in each process, when somebody first asks for the residents. */
  onGathered(hook: () => void): void {
    this.population.onGathered(hook);
  }

  /** Runs ahead of a login and of a resident's act: what time has done to a player who was away. */
  onWake(hook: PlayerHook): void {
    this.wakeHooks.push(hook);
  }

  wake(player: Player): void {
    for (const hook of this.wakeHooks) hook(player);
  }

  /** Runs once for each new player, residents too: what a beginner starts with. */
  onCreate(hook: PlayerHook): void {
    this.createHooks.push(hook);
  }

  /** Runs at each login, in the order of the features: the state that the client starts with. */
  onEnter(hook: PlayerHook): void {
    this.enterHooks.push(hook);
  }

  /** Runs ahead of each request of a player: what must have happened before he is judged. */
  onRequest(hook: PlayerHook): void {
    this.requestHooks.push(hook);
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
    return this.population.find(username);
  }

  /** The account's role on that server, made if there is none. */
  playerOf(account: string, serverId: number): Player {
    return (
      this.players.find((one) => one.account === account && one.serverId === serverId) ??
      this.population.add(account, serverId)
    );
  }

  /** Parts a role from its account, whose next login begins anew. */
  release(player: Player): void {
    this.population.release(player);
  }

  /** Makes a resident's request, as his client would. Gives the reason if it is refused. */
  act(resident: Player, record: MessageBase): string | undefined;
  act<T extends keyof Commands>(
    resident: Player,
    command: T,
    value?: Commands[T]["value"],
    strvalue?: Commands[T]["strvalue"],
  ): string | undefined;
  act(
    resident: Player,
    request: MessageBase | number,
    value: unknown = [],
    strvalue: unknown = [],
  ) {
    if (this.settings.idleResidents) return String(Refused.NotOpen);
    this.wake(resident);
    const fields =
      request instanceof MessageBase
        ? { mType: eCmdType.oldMsg, value: [request.msgId], strvalue: [recordToText(request)] }
        : { mType: request, value, strvalue };
    return this.take(resident, Object.assign(new cmdC2G(), fields));
  }

  /** Brings into step what rests on his record: after each request, and after goods that came without one. */
  settle(player: Player): void {
    // What has been granted stays so, whatever goes wrong here.
    for (const hook of this.answeredHooks) attempt("after a request", () => hook(player));
  }

  /**
   * Lets a connection act as the player, in place of any other, and sends the starting state. What the
   * last one has not brought to him goes out ahead of it.
   */
  admit(
    connection: Connection,
    player: Player,
    unheard: readonly Uint8Array[] = [],
    keepsPage = false,
  ): void {
    connection.release();
    player.connection?.close();
    player.keepsPage = keepsPage;
    // Nothing is sent yet: the starting state tells it all.
    this.wake(player);
    connection.player = player;
    player.connection = connection;
    const { outbox } = player;
    outbox.keeps = true; // they may be lost again
    for (const frame of unheard) player.sendFrame(frame);
    outbox.keeps = false;
    for (const hook of this.enterHooks) hook(player);
    player.send(new InitEndGS2C());
    outbox.keeps = true;
  }

  /** Whoever hosts the server calls this once a second. */
  tick(): void {
    this.schedule.catchUp();
    for (const hook of this.secondHooks) attempt("a server timer", hook);
    this.save();
  }

  /**
   * Writes what has changed. Never within a request: the store must not hold half of one. A store that
   * fails is reported once, and tried again each time.
   */
  save(): void {
    try {
      this.archive.save();
      this.unkeptSince = undefined;
    } catch (failure) {
      if (this.unkeptSince === undefined) faults.report(failure, "server: the store");
      this.unkeptSince ??= this.now;
    }
  }

  /** Moves the clock forward for good. What falls due on the way happens, and the clients follow. */
  moveClock(seconds: number): void {
    this.schedule.move(seconds);
    for (const player of this.online) player.send(GetSvrTimeGS2C.with({ time: this.now }));
    this.tick();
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
    this.schedule.catchUp();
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
    this.schedule.catchUp();
    if (envelope instanceof loginC2L2D) {
      const refusal = attempt("login", () => this.login?.(connection, envelope));
      if (refusal !== undefined) connection.close();
    } else if (envelope instanceof cmdC2G && player) {
      for (const hook of this.requestHooks) attempt("ahead of a request", () => hook(player));
      this.take(player, envelope);
    } else {
      connection.close();
    }
  }

  private take(player: Player, request: cmdC2G): string | undefined {
    const isRecord = request.mType === eCmdType.oldMsg;
    const refusal = attempt(eCmdType[request.mType], () => {
      if (isRecord) this.takeRecord(player, request);
      else this.takeCommand(player, request);
    });
    if (refusal) player.pushRefusal(isRecord ? eCmdType.errCode : request.mType, refusal);
    else this.settle(player);
    return refusal;
  }

  private takeCommand(player: Player, { mType, value, strvalue }: cmdC2G): void {
    const handler =
      this.commands.get(mType) ?? this.refuseUnserved(eCmdType[mType] ?? "an unknown command");
    if (!value.every(Number.isFinite)) refuse(Refused.BadRequest);
    const answer = handler(player, value, strvalue);
    if (answer) player.push(mType as keyof Commands, answer as never);
  }

  private takeRecord(player: Player, { value: [msgId], strvalue: [bytes = ""] }: cmdC2G): void {
    const kind = classOfId(msgId) ?? refuse(Refused.BadRequest);
    const handler = this.records.get(kind) ?? this.refuseUnserved(kind.name);
    const record = new kind();
    if (!readAsServer(record, bytes)) refuse(Refused.BadRequest);
    handler(player, record as never);
  }

  private refuseUnserved(request: string): never {
    if (!this.unserved.has(request)) console.warn(`the local server has no answer to ${request}`);
    this.unserved.add(request);
    refuse(Refused.NotOpen);
  }
}

function enter<Key, Value>(table: Map<Key, Value>, key: Key, value: Value, name: string): void {
  if (table.has(key)) throw new Error(`two features answer ${name}`);
  table.set(key, value);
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
