import { ByteBuffer, EventDispatcher, faults, runCallback } from "../../../engine/core";
import type { Callback, Owner } from "../../../engine/core";
import { Socket, page, storage } from "../../../engine/host";
import { inTurn } from "../../../engine/host/turns";
import { zvCfg } from "../../cfg/zvCfg";
import { gameSdk } from "../../channels/gameSdk";
import { eCmdType } from "../../message/commands";
import type { Commands } from "../../message/commands";
import {
  ProtoMessage,
  changeG2C,
  cmdC2G,
  loginC2L2D,
  loginG2C,
  readRecordText,
  recordToText,
} from "../../message/envelope";
import type { Envelope } from "../../message/envelope";
import type { ServerInfo } from "../../message/loginService";
import {
  Client2GameMsgInit,
  MessageBase,
  MessageUtils,
  classOfId,
} from "../../message/messageBase";
import { game } from "../../src/game";
import { E } from "../../src/manager/E";
import { EventName } from "../../src/manager/EventName";
import { single } from "../../src/single";
import type { CharVo } from "./CharVo";
import { Heartbeat } from "./Heartbeat";
import { MessageDic } from "./MesageDic";
import { requestNotice, sampleNotices } from "./notices";
import { Reconnection } from "./Reconnection";

/** In the local storage: not empty when the next login is to be an entry under maintenance. */
export const USE_SIGN_KEY = "vq_isUseSign";

/** Raised with a message's own event and the message, after that event's listeners have run. */
export const ANSWERED = "answered";

/** What has been held back at a login would be one long task: after this, frames have their turn. */
const DELIVERY_MS = 12;

/** A reply to the command `T` that is no refusal, with its slots typed. */
export interface Granted<T extends keyof Commands> {
  mType: T;
  value1: Commands[T]["value1"];
  value2: Commands[T]["value2"];
}

type FirstOnly<List> = List extends [infer First, ...infer Rest]
  ? [First, ...Partial<Rest>]
  : never;

/** Any reply to the command `T`: a refusal has nothing but its result and its error text. */
export interface Reply<T extends keyof Commands> {
  mType: T;
  value1: FirstOnly<Commands[T]["value1"]>;
  value2: FirstOnly<Commands[T]["value2"]>;
}

type RecordKind<R> = (new () => R) & { KEY: string };

/** The event under which a reply that is no refusal is raised once more. */
export function grantKey(command: number): string {
  return `granted_${command}`;
}

/** The lists of a request; those at the end that may be empty may be left out. */
type RequestLists<Value, Texts> = [] extends Texts
  ? [] extends Value
    ? [value?: Value, strvalue?: Texts]
    : [value: Value, strvalue?: Texts]
  : [value: Value, strvalue: Texts];

/** The event under which the replies to a command are raised. */
export function replyKey(command: number): string {
  return `changeG2C_${command}`;
}

/**
 * The one connection to the game server. It raises each record under its class's `KEY`, each reply
 * under its `replyKey`, and "open", "close" (also of a connection that has fallen silent), "caughtUp"
 * (whatever it still owed has come over the next one; the player's state follows) and "lost" (one that
 * could not be won back).
 */
export class GameSocketManager extends EventDispatcher {
  static serverList: ServerInfo[] = [];
  static selectServerID = 0;
  /** The server that an account without roles is offered. */
  static serverIDMax = 0;
  /** The account's roles by server id. */
  static roleVo: { charVoDic: Record<number, CharVo[]> } = { charVoDic: {} };
  /** Handed to the SDK's login. */
  static jsonParm: unknown;
  /** True until the player's state has arrived for the first time. */
  static firstConnect = true;
  static isHasUser = false;

  static get ins(): GameSocketManager {
    return single(GameSocketManager);
  }

  static getServerInfo(id: number): ServerInfo | undefined {
    return GameSocketManager.serverList.find((server) => server.id === id);
  }

  static isHttps(): boolean {
    return page.secure;
  }

  /** The page's security alone decides the scheme, whatever the server list says. */
  static getWSUrl(ip: string, port: number): string {
    const url = /wss?:\/\//.test(ip) ? ip : `ws://${ip}`;
    return `${url.replace(/wss?:\/\//, GameSocketManager.isHttps() ? "wss://" : "ws://")}:${port}`;
  }

  static connectSelectedServer(callback?: Callback): void {
    const server = GameSocketManager.getServerInfo(GameSocketManager.selectServerID);
    if (server) GameSocketManager.ins.connect(server.ip, portOf(server), callback);
  }

  /** Whether the address last connected to is that of the selected server. */
  static isLoginServerConnected(): boolean {
    const server = GameSocketManager.getServerInfo(GameSocketManager.selectServerID);
    const { ip, port } = GameSocketManager.ins;
    return server !== undefined && ip === server.ip && port === portOf(server);
  }

  static sendServer(msg: MessageBase | Envelope): boolean {
    return GameSocketManager.ins.sendServer(msg);
  }

  /**
   * Logs in again on a connection that has been opened anew: true when admitted, false when refused
   * for good; a rejection asks for another attempt. While it is unset, nothing reconnects.
   */
  relogin: (() => Promise<boolean>) | undefined;
  sdkLoginData: object | undefined;
  readonly sock = new Socket();
  /** Listeners run: what is sent now follows from a message, and from no tap. */
  isDelivering = false;
  /** The server takes one message after the other: a heartbeat's answer ends the turn of all before it. */
  readonly turns = { begun: 0, ended: 0 };
  /** So many messages have gone out. */
  sent = 0;
  /** The number of the last message that has come, as the server counts them. */
  heard = 0;
  /** From the loss of the line until "caughtUp": what is heard is from before. */
  isCatchingUp = false;

  /** The turn of all that was sent before the line was lost. */
  private lostTurn = 0;
  /** Something was sent after the last heartbeat. */
  private isTurnOpen = false;
  /** So many messages that it has swallowed are still to come. */
  private unheard = 0;
  private _isUseSign = false;
  private _ip = "";
  private _port = 0;
  private _pause = false;
  /** Where all that a lost line owed has come, the number of its turn. */
  private readonly msgResQueue: (changeG2C | number)[] = [];
  private readonly tempByte = new ByteBuffer();
  private readonly protoMsg = ProtoMessage.getIns();
  private connectCallback: Callback | undefined;
  private pendingLogin: Promise<boolean> | undefined;
  private readonly reconnection = new Reconnection({
    open: () => this.openSocket(),
    abandon: () => this.abandon(),
    giveUp: () => this.giveUp(),
  });
  private readonly heartbeat = new Heartbeat({
    // The server hangs up on a command from somebody whom it has not admitted.
    probe: () => this.relogin !== undefined && this.send(eCmdType.heartbeat),
    dead: () => this.onSilence(),
  });

  constructor() {
    super();
    if (storage.getItem(USE_SIGN_KEY)) {
      storage.setItem(USE_SIGN_KEY, "");
      this._isUseSign = true;
    }
    this.sock.on(Socket.OPEN, this, this.onOpen);
    this.sock.on(Socket.MESSAGE, this, this.onMsgReceive);
    this.sock.on(Socket.ERROR, this, this.onError);
    this.sock.on(Socket.CLOSE, this, this.onClose);
  }

  get ip(): string {
    return this._ip;
  }

  get port(): number {
    return this._port;
  }

  /** True from the loss of the connection until the server has admitted the player again. */
  get isReconnecting(): boolean {
    return this.reconnection.attempt > 0;
  }

  /** Replaces the connection. Without an address nothing opens, and `callback` waits for one. */
  connect(ip = this._ip, port = this._port, callback?: Callback): void {
    this._ip = ip;
    this._port = port;
    if (callback) this.connectCallback = callback;
    console.debug(`connect:${ip} 端口:${port}`);
    this.stopReconnecting();
    this.abandon();
    this.msgResQueue.length = 0;
    if (ip && port > 0) this.openSocket();
  }

  /** Closes on purpose: no reconnection follows. */
  close(): void {
    this.relogin = undefined;
    this.stopReconnecting();
    this.heartbeat.stop();
    this.sock.close();
  }

  /** The player or the network is back: a lost connection is won back at once, or found to be lost. */
  hurry(): void {
    if (this.isReconnecting) this.reconnection.hurry();
    else this.heartbeat.doubt();
  }

  /** Holds records and replies back, in their order, until `resume`. */
  pause(): void {
    this._pause = true;
  }

  resume(): void {
    this._pause = false;
    this.deliver();
  }

  /** Sends a record, which is cleared afterwards, or an envelope. False when nothing went out. */
  sendServer(msg: MessageBase | Envelope): boolean {
    if (!(msg instanceof MessageBase)) return this.sendMsg(msg);
    const { msgId } = msg;
    try {
      const isSent = this.send(eCmdType.oldMsg, [msgId], [recordToText(msg, this.tempByte)]);
      if (isSent) console.debug(`发送消息体<<${msg.constructor.name}>>${JSON.stringify(msg)}`);
      return isSent;
    } catch (failure) {
      console.error(`${msg.constructor.name} is not sent:`, failure);
      return false;
    } finally {
      msg.clear();
    }
  }

  /** Sends a command, whose layout types the lists. False when nothing went out. */
  send<T extends keyof Commands>(
    command: T,
    ...[value, strvalue]: RequestLists<Commands[T]["value"], Commands[T]["strvalue"]>
  ): boolean {
    return this.sendLists(command, value as number[], strvalue as string[]);
  }

  /** `send` for a caller that has checked the layout itself. */
  sendLists(command: eCmdType, value: number[] = [], strvalue: string[] = []): boolean {
    const envelope = MessageDic.getMsg(cmdC2G);
    envelope.mType = command;
    envelope.value = value;
    envelope.strvalue = strvalue;
    return this.sendMsg(envelope);
  }

  /** Sends an envelope. A command is reset, sent or not, so that nothing of it reaches the next. */
  sendMsg(envelope: Envelope): boolean {
    const frame = this.protoMsg.encode(envelope);
    const isHeartbeat = envelope instanceof cmdC2G && envelope.mType === eCmdType.heartbeat;
    if (envelope instanceof cmdC2G) {
      envelope.mType = 0;
      envelope.value = [];
      envelope.strvalue = [];
      if (this.isReconnecting) return false;
    }
    this.heartbeat.sent();
    const isSent = this.sock.send(frame);
    if (isSent) this.sent++;
    if (isSent && isHeartbeat) this.turns.begun++;
    if (isSent) this.isTurnOpen = !isHeartbeat;
    return isSent;
  }

  /** Whether the server has dealt with all that it was asked: until then, what is missing may be on its way. */
  hasAllAnswers(): boolean {
    if (this.isTurnOpen) this.send(eCmdType.heartbeat);
    return this.turns.ended >= this.turns.begun;
  }

  /** The record is cleared after its listeners. */
  onRecord<R extends MessageBase>(
    kind: RecordKind<R>,
    caller: Owner,
    listener: (record: NoInfer<R>) => unknown,
  ): this {
    return this.on(kind.KEY, caller, listener);
  }

  /** For the manager that keeps what a command's replies bring, asked for or not. */
  onGranted<T extends keyof Commands>(
    command: T,
    caller: Owner,
    listener: (reply: Granted<T>) => unknown,
  ): this {
    return this.on(grantKey(command), caller, listener);
  }

  /** Hears refusals too. */
  onReply<T extends keyof Commands>(
    command: T,
    caller: Owner,
    listener: (reply: Reply<T>) => unknown,
  ): this {
    return this.on(replyKey(command), caller, listener);
  }

  onceReply<T extends keyof Commands>(
    command: T,
    caller: Owner,
    listener: (reply: Reply<T>) => unknown,
  ): this {
    return this.once(replyKey(command), caller, listener);
  }

  /** Logs in at the SDK and hands the login message over, which `handler` must use at once. */
  requestServerInfo(handler: Callback<[loginC2L2D]>): void {
    const { sdk } = gameSdk.Ins;
    if (!sdk) throw new Error("no channel has installed its SDK");
    sdk.login(GameSocketManager.jsonParm, (result) => {
      this.sdkLoginData = result;
      const msg = MessageDic.getMsg(loginC2L2D);
      msg.channelID = sdk.channelId;
      msg.accName = JSON.stringify(result);
      msg.version = "1";
      if (this._isUseSign) this.addSign(msg);
      try {
        runCallback(handler, msg);
      } finally {
        if (this._isUseSign) this.deleteSign(msg);
      }
    });
  }

  requestNotice(): void {
    requestNotice();
  }

  testNotice(): void {
    globalThis.LoginNoticeData = sampleNotices();
  }

  onOpen(): void {
    console.debug(`socket连接成功>>>>${this._ip}:${this._port}`);
    const callback = this.connectCallback;
    this.connectCallback = undefined;
    this.heartbeat.start();
    this.event("open");
    runCallback(callback);
    if (this.isReconnecting) void this.loginAgain();
  }

  onMsgReceive(frame: Uint8Array): void {
    this.heartbeat.heard();
    const envelope = this.protoMsg.decode(frame);
    if (envelope instanceof loginG2C) {
      this.event(loginG2C.KEY, envelope);
    } else if (envelope instanceof changeG2C) {
      this.heard++;
      this.msgResQueue.push(envelope);
      if (this.unheard > 0 && --this.unheard === 0) this.msgResQueue.push(this.lostTurn);
    }
    this.deliver();
  }

  onError(): void {
    console.warn(`the connection to ${this._ip}:${this._port} has failed`);
  }

  onClose(): void {
    this.heartbeat.stop();
    this.lostTurn = ++this.turns.begun;
    this.isCatchingUp = true;
    if (this.relogin) this.reconnection.retry();
    this.event("close");
  }

  /** The server has let the player in. It has sent him so many messages before, of which the last `unheard` follow. */
  onAdmitted(sent: number, unheard: number): void {
    this.heard = sent;
    this.unheard = unheard;
    if (unheard === 0) this.msgResQueue.push(this.lostTurn);
  }

  private onSilence(): void {
    console.warn(`the connection to ${this._ip}:${this._port} has fallen silent`);
    this.abandon();
    this.onClose();
  }

  /** Lets go of the connection without hearing any more of it. */
  private abandon(): void {
    this.pendingLogin = undefined;
    this.heartbeat.stop();
    this.sock.abandon();
  }

  private addSign(msg: loginC2L2D): void {
    msg.sign = zvCfg.maintenanceKey ?? "";
  }

  private deleteSign(msg: loginC2L2D): void {
    msg.sign = "";
    this._isUseSign = false;
  }

  private openSocket(): void {
    this.sock.connect(GameSocketManager.getWSUrl(this._ip, this._port));
  }

  private async loginAgain(): Promise<void> {
    const login = (this.pendingLogin = this.relogin?.());
    const isAdmitted = await login?.catch(() => undefined);
    if (this.pendingLogin !== login) return; // its connection is gone
    if (isAdmitted === undefined) {
      this.reconnection.retry();
    } else if (isAdmitted) {
      this.stopReconnecting();
      E.ins.event(EventName.VQ_RECONNECT_SUCCESS);
      this.deliver();
    } else {
      this.giveUp();
    }
  }

  private stopReconnecting(): void {
    this.pendingLogin = undefined;
    this.reconnection.stop();
  }

  private giveUp(): void {
    this.close();
    this.event("lost");
  }

  /** One message at a time: what arrives while listeners run waits for its turn. */
  private deliver(): void {
    if (this.isDelivering) return;
    this.isDelivering = true;
    const end = performance.now() + DELIVERY_MS;
    // What follows a renewed login waits until its listeners can send again.
    while (!this._pause && !this.pendingLogin && this.msgResQueue.length > 0) {
      const reply = this.msgResQueue[0];
      if (typeof reply === "number") {
        this.msgResQueue.shift();
        this.catchUp(reply);
        continue;
      }
      const isRecord = reply.mType === eCmdType.oldMsg;
      if (isRecord && !Client2GameMsgInit.isReady) {
        Client2GameMsgInit.init().then(
          () => this.deliver(),
          (failure: unknown) => faults.report(failure, "record catalogue"),
        );
        break;
      }
      this.msgResQueue.shift();
      if (isRecord) this.raiseRecord(reply.value2[0], reply.value1[0] ?? "");
      else this.raiseReply(reply);
      if (globalThis.document && performance.now() > end) {
        void inTurn("first", () => this.deliver());
        break;
      }
    }
    this.isDelivering = false;
  }

  /** What was sent in this turn or before it, and has had no answer, gets none. */
  private catchUp(turn: number): void {
    this.turns.ended = Math.max(this.turns.ended, turn);
    this.event("caughtUp");
    this.isCatchingUp = turn < this.lostTurn;
  }

  private raiseReply(reply: changeG2C): void {
    const { turns } = this;
    if (reply.mType === eCmdType.heartbeat && turns.ended < turns.begun) turns.ended++;
    if (reply.value2[0]) this.event(grantKey(reply.mType), reply);
    this.raise(replyKey(reply.mType), reply);
  }

  private raise(key: string, message: object): void {
    this.event(key, message);
    this.event(ANSWERED, [key, message]);
  }

  /** A record that cannot be read whole reaches nobody. */
  private raiseRecord(msgId: number, bytes: string): void {
    const kind = classOfId(msgId);
    if (!kind) {
      console.error(`a record with the unknown id ${msgId} is dropped`);
      return;
    }
    const record = MessageUtils.take(kind);
    try {
      if (readRecordText(record, bytes)) this.raise(kind.KEY, record);
      else console.error(`a broken ${kind.name} is dropped`);
    } catch (failure) {
      faults.report(failure, kind.name);
    }
    record.clear();
  }
}

function portOf(server: ServerInfo): number {
  return GameSocketManager.isHttps() ? server.sport : server.port;
}

declare module "../../src/game" {
  interface Game {
    GameSocketManager: typeof GameSocketManager;
  }
}
game.GameSocketManager = GameSocketManager;
