/** A player's line to the local server: what a phone sends, without its screens. */
import { stockOf } from "../../client/message/applyInventory";
import { eCmdType, type Commands } from "../../client/message/commands";
import {
  changeG2C,
  cmdC2G,
  loginC2L2D,
  ProtoMessage,
  readRecordText,
  recordToText,
} from "../../client/message/envelope";
import { enumStatus, eTeamtype } from "../../client/message/enums";
import { OneMailBase, UserMailList } from "../../client/message/game/MailMsg";
import { classOfId, type MessageBase } from "../../client/message/messageBase";
import type { LoginResult } from "../../client/message/loginService";
import type { UserDataGS2C } from "../../client/message/game/UserDataGS2C";
import type { ItemPair } from "../../client/src/tbl";
import { hasEarnedFunction } from "../../server/players";
import type { Player } from "../../server/Player";
import type { GameServer } from "../../server/GameServer";
import { Refused } from "../../server/refuse";
import type { World } from "./World";

const ORIGIN = "http://localhost:8080";
const codec = ProtoMessage.getIns();

export class Phone {
  /** How often each request was refused, by its name and the reason. */
  readonly refusals = new Map<string, number>();
  /** The mails whose attachments wait. */
  readonly mails = new Set<string>();
  /** So many coins he keeps for something dear. */
  savings = 0;

  /** The last answer or push of each command, and the last text of each record. */
  private readonly answers = new Map<number, changeG2C>();
  private readonly records = new Map<unknown, string>();
  private line: ReturnType<GameServer["accept"]> | undefined;
  private refusal = "";

  constructor(
    readonly account: string,
    readonly world: World,
  ) {}

  /** The server's side of the player. Only to be read: his screens show the same record. */
  get player(): Player {
    const { server } = this.world;
    return server.players.find(({ account }) => account === this.account)!;
  }

  get data(): UserDataGS2C {
    return this.player.data;
  }

  get now(): number {
    return this.world.server.now;
  }

  /** Whether his screens have the way to it. */
  has(functionId: number): boolean {
    return hasEarnedFunction(this.player, functionId, this.now);
  }

  affords(cost: readonly ItemPair[] | null | undefined): boolean {
    const isLeft = ([key, amount]: ItemPair) =>
      stockOf(this.data, key) >= amount + (key === "MONEY" ? this.savings : 0);
    return !!cost?.length && cost.every(isLeft);
  }

  /** What the server has told last by this command, asked or not. */
  told<T>(command: eCmdType, at = 0): T | undefined {
    const json = this.toldText(command, at);
    return json ? (JSON.parse(json) as T) : undefined;
  }

  toldText(command: eCmdType, at = 0): string {
    return this.answers.get(command)?.value1[at + 1] ?? "";
  }

  toldNumber(command: eCmdType, at = 0): number {
    return this.answers.get(command)?.value2[at + 1] ?? 0;
  }

  /** The last record of its kind that has come. */
  heard<R extends MessageBase>(kind: new () => R): R | undefined {
    const text = this.records.get(kind);
    const record = new kind();
    return text !== undefined && readRecordText(record, text) ? record : undefined;
  }

  logIn(): void {
    const { server } = this.world;
    const form = { channelID: 1, accName: JSON.stringify({ useracc: this.account }), version: "1" };
    const reply = server.answerHttp(new URL("/api/login", ORIGIN), JSON.stringify(form));
    const { ticket } = JSON.parse(reply?.text ?? "{}") as LoginResult;
    this.line = server.accept({ send: (frame) => this.hear(frame), close() {} });
    const accName = JSON.stringify({ ticket, serverId: server.newestRealm });
    this.line.receive(codec.encode(Object.assign(new loginC2L2D(), { accName })));
    if (!this.player?.connection) throw new Error("the login was refused");
  }

  hangUp(): void {
    this.line?.close();
  }

  /** Whether the command was carried out. */
  ask<T extends keyof Commands>(
    command: T,
    value: readonly number[] = [],
    strvalue: readonly string[] = [],
  ): boolean {
    const what = command === eCmdType.teamFight ? ` ${eTeamtype[value[0]]}` : "";
    return this.request(eCmdType[command] + what, command, value, strvalue);
  }

  send(record: MessageBase): boolean {
    return this.request(
      record.constructor.name,
      eCmdType.oldMsg,
      [record.msgId],
      [recordToText(record)],
    );
  }

  private request(
    name: string,
    mType: number,
    value: readonly number[],
    strvalue: readonly string[],
  ): boolean {
    this.refusal = "";
    this.line?.receive(codec.encode(Object.assign(new cmdC2G(), { mType, value, strvalue })));
    if (!this.refusal) return true;
    const reason = `${name}: ${Refused[Number(this.refusal)] ?? this.refusal}`;
    this.refusals.set(reason, (this.refusals.get(reason) ?? 0) + 1);
    return false;
  }

  private hear(frame: Uint8Array): void {
    const heard = codec.decode(frame);
    if (!(heard instanceof changeG2C)) return;
    const { mType, value1, value2 } = heard;
    if (mType === eCmdType.oldMsg) return this.note(Number(value2[0]), value1[0]);
    if (value2[0] === 0 && value1[0]) this.refusal = value1[0];
    else this.answers.set(mType, heard);
  }

  private note(msgId: number, text: string): void {
    const kind = classOfId(msgId);
    this.records.set(kind, text);
    const news = kind === UserMailList ? this.heard(UserMailList)?.mailArr : [];
    const mail = kind === OneMailBase ? this.heard(OneMailBase) : undefined;
    for (const { mailId, isGetBonus } of mail ? [mail] : (news ?? []))
      if (isGetBonus === enumStatus.kelingqu) this.mails.add(mailId);
  }
}
