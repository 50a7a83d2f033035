import { type Commands, eCmdType } from "../client/message/commands";
import { changeG2C, ProtoMessage, recordToText } from "../client/message/envelope";
import { UserDataGS2C } from "../client/message/game/UserDataGS2C";
import type { MessageBase } from "../client/message/messageBase";
import type { Seen } from "../client/message/seen";
import type { Chance } from "../engine/core";
import type { Connection } from "./Connection";
import type { GameServer } from "./GameServer";
import { newLuck } from "./luck";
import { Outbox } from "./Outbox";
import { playerState } from "./state";
import type { States } from "./store/Archive";

type Rest<List> = List extends readonly [unknown, ...infer Tail] ? Tail : never;

/** What a reply carries after its result and its error text. A list may be left out if empty. */
export type Answer<T extends keyof Commands> = {
  /** 1 unless the command tells more by it. */
  result?: number;
} & Slot<"numbers", Rest<Commands[T]["value2"]>> &
  Slot<"texts", Rest<Commands[T]["value1"]>>;

type Slot<Name extends string, List> = [] extends List
  ? { [N in Name]?: List }
  : { [N in Name]: List };

const recordOf = playerState("record", ({ username }) => UserDataGS2C.with({ username }));
const chanceOf = playerState("chance", ({ server, id }) => newLuck(server, id));

/** A role on one server, online or not. What is sent to one who is offline is dropped. */
export class Player {
  /** What others know him by, and what state keeps in his place. */
  readonly username: string;
  readonly states: States;
  connection: Connection | undefined;
  /** When he was last cut off. */
  leftAt = 0;
  /** He comes back with the page that he had: what it is in the middle of goes on. */
  keepsPage = false;
  readonly outbox = new Outbox();

  constructor(
    readonly server: GameServer,
    readonly id: number,
    /** Empty for a resident. */
    public account: string,
    readonly serverId: number,
  ) {
    this.username = String(id);
    this.states = server.archive.statesOf(`player:${id}`);
  }

  /** The player record, as it goes to the client at login. */
  get data(): UserDataGS2C {
    return recordOf(this);
  }

  /** The same for whoever looks at many players and changes none: the next write passes it over. */
  get seen(): Seen<UserDataGS2C> {
    return (this.states.peek("record") as UserDataGS2C | undefined) ?? this.data;
  }

  /** For what he alone finds or is offered. */
  get chance(): Chance {
    return chanceOf(this);
  }

  get isResident(): boolean {
    return this.account === "";
  }

  /** Unlike the client's, this sending leaves the record as it is. */
  send(record: MessageBase): void {
    if (this.connection) this.post(eCmdType.oldMsg, [record.msgId], [recordToText(record)]);
  }

  /** Sends a command's reply, asked for or not. */
  push<T extends keyof Commands>(command: T, answer: Answer<T>): void {
    const { result = 1, numbers = [], texts = [] } = answer as AnyAnswer;
    this.post(command, [result, ...numbers], ["", ...texts]);
  }

  /** Sends one of the pushes that carry a record's name where a reply has its error text. */
  pushNamed(
    command: eCmdType.userDataChg | eCmdType.userDataRefresh,
    name: string,
    texts: string[],
  ): void {
    this.post(command, [1], [name, ...texts]);
  }

  pushRefusal(command: eCmdType, reason: string): void {
    this.post(command, [0], [reason]);
  }

  private post(mType: number, value2: number[], value1: string[]): void {
    if (!this.connection) return;
    const message = Object.assign(new changeG2C(), { mType, value2, value1 });
    this.sendFrame(ProtoMessage.getIns().encode(message));
  }

  sendFrame(frame: Uint8Array): void {
    this.outbox.add(frame, this.server.now);
    this.connection?.sendFrame(frame);
  }
}

interface AnyAnswer {
  result?: number;
  numbers?: number[];
  texts?: string[];
}
