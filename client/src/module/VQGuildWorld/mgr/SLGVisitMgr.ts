import { clock, timer } from "../../../../../engine";
import type { Granted } from "../../../../loginmodule/manager/GameSocketManager";
import {
  eCmdType,
  fromJson,
  type MemberPet,
  type Plain,
  toJson,
} from "../../../../message/commands";
import type { cUnionMember } from "../../../../message/vq/unionData";
import { ask, type AskOptions } from "../../../manager/ask";
import { GSMIns } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { standingHere } from "../../../manager/FGUI";
import { single } from "../../../single";
import { VQGuildMgr } from "../../VQGuild/VQGuildMgr";
import type { GuildWorldPart } from "./GuildWorldPart";
import { VQGuildSLGDataMgr } from "./VQGuildSLGDataMgr";

/** What is known of others is asked for anew after this. */
const FRESH_MS = 60_000;

/** Other guilds whose maps the player looks at, and other players whom the guild screens show. */
export class SLGVisitMgr implements GuildWorldPart {
  static get ins(): SLGVisitMgr {
    return single(SLGVisitMgr);
  }

  readonly otherGuildDataReqTime: Record<string, number> = {};
  readonly otherMemberData: Record<string, Plain<cUnionMember>> = {};
  otherPetData: Record<string, Plain<MemberPet>> = {};
  otherPetDataLastTime: Record<string, number> = {};

  private readonly map = VQGuildSLGDataMgr.ins;
  /** Whether he has asked for that guild last, and has not gone on since. */
  private isAwaited = (_: string) => false;

  constructor() {
    this.map.join(this);
    GSMIns.onGranted(eCmdType.unionOtherSLG, this, this.onUnionOtherSLGCB)
      .onGranted(eCmdType.unionOtherMember, this, this.onUnionOtherMemberCB)
      .onGranted(eCmdType.unionOtherPet, this, this.onUnionOtherPetCB)
      .onGranted(eCmdType.unionChangeSkin, this, this.onUnionChangeSkin);
  }

  /** Shows the map of that guild, the own one included. `onFailed` runs if it does not come. */
  sendGetOtherGuildData(id: string, onFailed?: () => void): void {
    // The own one is followed as it changes, also by who has once been its guest.
    if (id === this.map.getSelfGuildId() && this.map.isHasGuildData) return this.show(id);
    const askedAt = this.otherGuildDataReqTime[id];
    const isFresh = askedAt === undefined || clock.now - askedAt < FRESH_MS;
    if (this.map._unionCampsiteDataMap[id] && isFresh) return this.show(id);
    this.isAwaited = standingHere(id);
    this.askFor(id, { onFailed }, () => (this.isAwaited(id) ? this.show(id) : onFailed?.()));
  }

  /** What changes in a guild only its own members are told: its guest asks again. */
  renew(onRenewed?: () => void, onFailed?: () => void): void {
    const id = this.map.curGuildId;
    if (!id || this.map.checkCurGuildIsSelfGuild()) return onRenewed?.();
    // Where nobody waits for it, nobody hears why it does not come.
    this.askFor(id, { quiet: !onRenewed, parallel: true, onFailed }, onRenewed);
  }

  /** After a cut line too. */
  request(): void {
    this.renew();
  }

  /** `VQ_SLG_OTHER_MEMBER_DATA` follows once all of them are known. */
  sendOtherMember(usernameArr: readonly string[] | undefined): void {
    if (!usernameArr?.length) return;
    const isKnown = (username: string) => {
      const member = this.otherMemberData[username] ?? this.map.getGuildUnionUserData(username);
      if (member) this.otherMemberData[username] = member;
      return member !== null;
    };
    if (usernameArr.every(isKnown)) return void E.ins.event(EventName.VQ_SLG_OTHER_MEMBER_DATA);
    const strvalue: [ReturnType<typeof toJson<string[]>>] = [toJson([...usernameArr])];
    ask(this, eCmdType.unionOtherMember, { strvalue, parallel: true });
  }

  /** `VQ_SLG_OTHER_PET_DATA` follows. Of the lists asked for in one frame only the last goes out. */
  sendOtherPet(usernameArr: readonly string[] | undefined): void {
    if (!usernameArr?.length) return;
    const isFresh = (username: string) =>
      this.otherPetData[username] && clock.now - this.otherPetDataLastTime[username] <= FRESH_MS;
    if (usernameArr.every(isFresh)) return void E.ins.event(EventName.VQ_SLG_OTHER_PET_DATA);
    timer.clear(this, this.askForPets);
    timer.callLater(this, this.askForPets, [usernameArr]);
  }

  clear(): void {
    this.otherPetData = {};
  }

  private askForPets(usernameArr: readonly string[]): void {
    ask(this, eCmdType.unionOtherPet, { strvalue: [toJson([...usernameArr])], parallel: true });
  }

  private askFor(id: string, options: AskOptions, onGranted?: () => void): void {
    const askedAt = this.otherGuildDataReqTime[id];
    const onFailed = (error?: string) => {
      // What is held of it has not become any newer.
      this.otherGuildDataReqTime[id] = askedAt;
      options.onFailed?.(error);
    };
    const request = { ...options, strvalue: [id] as [string], onFailed };
    if (ask(this, eCmdType.unionOtherSLG, request, onGranted))
      this.otherGuildDataReqTime[id] = clock.now;
  }

  private show(id: string): void {
    this.map.changeGuildById(id);
    E.ins.event(EventName.VQ_SLG_GET_SLGINFO_OTHER_SUCCESS, id);
  }

  private onUnionOtherSLGCB({ value1 }: Granted<eCmdType.unionOtherSLG>): void {
    if (!VQGuildMgr.ins.inGuild) return;
    const [, id, members, camps, armies, events, summary] = value1;
    this.map._unionUserDataMap[id] = fromJson(members);
    this.map._unionCampsiteDataMap[id] = fromJson(camps);
    this.map._unionSLGUserMap[id] = fromJson(armies);
    this.map._unionSLGEventMap[id] = fromJson(events);
    VQGuildMgr.ins.addOneGuildData(fromJson(summary));
    if (id !== this.map.curGuildId) return;
    this.map.renewShown();
    this.show(id);
  }

  private onUnionOtherMemberCB({ value1 }: Granted<eCmdType.unionOtherMember>): void {
    if (!VQGuildMgr.ins.inGuild) return;
    const members = fromJson(value1[2]);
    for (const [at, username] of fromJson(value1[1]).entries())
      this.otherMemberData[username] = members[at];
    E.ins.event(EventName.VQ_SLG_OTHER_MEMBER_DATA);
  }

  private onUnionOtherPetCB({ value1 }: Granted<eCmdType.unionOtherPet>): void {
    if (!VQGuildMgr.ins.inGuild) return;
    for (const pet of fromJson(value1[1])) {
      this.otherPetData[pet.username] = pet;
      this.otherPetDataLastTime[pet.username] = clock.now;
    }
    E.ins.event(EventName.VQ_SLG_OTHER_PET_DATA);
  }

  private onUnionChangeSkin({ value1, value2 }: Granted<eCmdType.unionChangeSkin>): void {
    const [, username] = value1;
    const member = this.map.getGuildUnionUserData(username);
    if (!member) return;
    const [, skinCloth, skinWeapon, skinWing, skin2Weapon, skinTent] = value2;
    const isTentChanged = member.skinTent !== skinTent;
    Object.assign(member, { skinCloth, skinWeapon, skinWing, skin2Weapon, skinTent });
    E.ins.event(EventName.VQ_SLG_MEMBER_SKIN_CHANGE, [username, isTentChanged]);
  }
}

declare module "../../../manager/E" {
  interface Payloads {
    [EventName.VQ_SLG_GET_SLGINFO_OTHER_SUCCESS]: [guildId: string];
    [EventName.VQ_SLG_MEMBER_SKIN_CHANGE]: [username: string, isTentChanged: boolean];
  }
}
