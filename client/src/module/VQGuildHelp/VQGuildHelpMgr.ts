import type { Granted, Reply } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson, type Plain, toJson } from "../../../message/commands";
import { type eUnionHelp, GuildHelpShopChoice } from "../../../message/enums";
import type { cUnionHelp, unionHelpShopItem } from "../../../message/vq/unionWorks";
import { ask } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { renewFace } from "../../manager/faces";
import { UnderWay } from "../../manager/UnderWay";
import { single } from "../../single";
import { FloatEffect } from "../floatText/FloatEffect";

export type HelpRequest = Plain<cUnionHelp>;
export type Bargain = Plain<unionHelpShopItem>;

/** What the members of the player's guild want help with, and his own bargain in the help shop. */
export class VQGuildHelpMgr {
  static get ins(): VQGuildHelpMgr {
    return single(VQGuildHelpMgr);
  }

  guildHelpList: HelpRequest[] = [];
  /** What was helped lately, the oldest first. */
  doneList: HelpRequest[] = [];
  /** Of today. */
  guildHelpCount = 0;
  guildHelpCountTime = 0;
  /** After a purchase it is an empty record, until the server says that there is none. */
  selfPDDShopData: Bargain | null = null;
  selfPDDBuyCount = 0;
  private readonly helping = new UnderWay();

  constructor() {
    GSMIns.onGranted(eCmdType.unionHelpList, this, this.onGuildHelpList)
      .onReply(eCmdType.unionHelp, this, this.onGuildHelp)
      .onGranted(eCmdType.unionHelpShop, this, this.onGuildHelpShop)
      .onGranted(eCmdType.unionHelpShopHelp, this, this.onGuildHelpShopHelp)
      .onGranted(eCmdType.unionHelpShopBuy, this, this.onGuildHelpShopBuy)
      .onGranted(eCmdType.unionHelpShopCut, this, this.onGuildHelpShopCut);
    E.ins
      .on(EventName.VQ_QUIT_GUILD, this, this.onQuitGuild)
      .on(EventName.VQ_FACE_RENEWED, this, (face) =>
        renewFace([...this.guildHelpList, ...this.doneList], face),
      );
  }

  /** The bargain that goes on, if any. */
  get bargain(): Bargain | undefined {
    return this.selfPDDShopData?.guid ? this.selfPDDShopData : undefined;
  }

  /** How many requests he can still help. */
  getHelpCount(): number {
    return this.helpable.length;
  }

  getOne(type: eUnionHelp, guid: string): HelpRequest | undefined {
    return this.guildHelpList.find((one) => one.type === type && one.guid === guid);
  }

  /** The text is what is helped; anybody may have asked. Without a kind any will do. */
  getOneByStr(text: string, kind?: eUnionHelp | 0): HelpRequest | undefined {
    return this.guildHelpList.find((one) => one.str === text && isOfKind(one, kind));
  }

  /** Also where others have lent the last hands since. */
  hasHelped(text: string, kind: eUnionHelp): boolean {
    return [...this.guildHelpList, ...this.doneList].some(
      ({ str, type, useList }) =>
        str === text && type === kind && useList.includes(DC.selfVo.username),
    );
  }

  getOneByUsername(username: string, kind?: eUnionHelp | 0): HelpRequest[] {
    return this.guildHelpList.filter((one) => one.username === username && isOfKind(one, kind));
  }

  /** Helps these requests. The next one moves up to where the thumb is. */
  help(guids: string[]): void {
    this.helping.ask(guids, (left, end) => {
      const request = { quiet: true, rests: true, onFailed: end };
      return ask(this, eCmdType.unionHelp, { strvalue: [toJson(left)], ...request }, end);
    });
  }

  /** Helps all that he can. */
  guildHelp(): void {
    this.help(this.helpable.map(({ guid }) => guid));
  }

  /** Asks the members to cut the price of these goods: of the day's only one. */
  guildPDDHelp(shopId: number): void {
    ask(this, eCmdType.unionHelpShopHelp, { value: [shopId], alone: true });
  }

  guildPDDBuy(choice: GuildHelpShopChoice): void {
    ask(this, eCmdType.unionHelpShopBuy, { value: [choice], alone: true });
  }

  private get helpable(): HelpRequest[] {
    const { username } = DC.selfVo;
    return this.guildHelpList.filter(
      (one) =>
        one.username !== username &&
        one.useList.length !== one.count &&
        !one.useList.includes(username),
    );
  }

  private onGuildHelpList({ value2, value1 }: Granted<eCmdType.unionHelpList>): void {
    [, this.guildHelpCount, this.guildHelpCountTime] = value2;
    this.guildHelpList = fromJson(value1[1]);
    this.doneList = fromJson(value1[2]);
    E.ins.event(EventName.VQ_GUILD_HELP_DATA_REFRESH);
  }

  private onGuildHelp({ value2, value1 }: Reply<eCmdType.unionHelp>): void {
    const [result, count = 0, time = 0] = value2;
    if (!result) return DC.showErr(value1[0]);
    FloatEffect.upItems(value1[1] || "全部帮助成功");
    this.guildHelpCount = count;
    this.guildHelpCountTime = time;
    E.ins.event(EventName.VQ_GUILD_HELP_COUNT_REFRESH);
  }

  private onGuildHelpShop({ value2, value1 }: Granted<eCmdType.unionHelpShop>): void {
    const bargain = fromJson(value1[1]);
    this.selfPDDBuyCount = value2[1];
    this.selfPDDShopData = "guid" in bargain ? (bargain as Bargain) : null;
    E.ins.event(EventName.VQ_GUILD_PDD_SHOP_DATA_REFRESH);
  }

  private onGuildHelpShopHelp({ value2, value1 }: Granted<eCmdType.unionHelpShopHelp>): void {
    this.selfPDDBuyCount = value2[1];
    this.selfPDDShopData = fromJson(value1[1]);
    E.ins.event(EventName.VQ_GUILD_PDD_SHOP_DATA_REFRESH);
  }

  private onGuildHelpShopBuy({ value1 }: Granted<eCmdType.unionHelpShopBuy>): void {
    this.selfPDDShopData = fromJson(value1[1]) as Bargain;
    E.ins.event(EventName.VQ_GUILD_PDD_SHOP_DATA_REFRESH);
  }

  private onGuildHelpShopCut({ value2, value1 }: Granted<eCmdType.unionHelpShopCut>): void {
    const { bargain } = this;
    if (bargain?.guid !== value1[2]) return;
    bargain.curPrice = value2[2];
    bargain.cutList.push(fromJson(value1[1]));
    E.ins.event(EventName.VQ_GUILD_PDD_SHOP_CUT_REFRESH);
  }

  private onQuitGuild(username: string): void {
    if (username !== DC.selfVo.username) return;
    this.guildHelpList = [];
    this.doneList = [];
    this.selfPDDShopData = null;
  }
}

const isOfKind = ({ type }: HelpRequest, kind?: eUnionHelp | 0): boolean => !kind || type === kind;
