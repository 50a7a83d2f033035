/*
 * Keeps the player's pets in step with the server, changes the lineup and opens the pet windows.
 * The constructor registers a handler for each kind of answer; a handler writes the change into
 * the record held by `DC` and then announces it by an event, so that listeners read the new state.
 * Where pets or their levels have changed through an upgrade, a composition or an exchange,
 * `DC.initDeputyDic` runs between the two. Lineup changes take the other direction: they start
 * from `getArranged`, and the whole lineup is sent.
 */
import type { Granted } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType, fromJson, toJson } from "../../../message/commands";
import { PopupType } from "../../../message/enums";
import { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import type { SharedUserData } from "../../../message/game/OtherDataGS2C";
import {
  DeputyComposeGS2C,
  DeputyExchangeMSG,
  DeputyLevelUpGS2C,
  DeputySuperWeaponMsg,
  DeputyUpdateGS2C,
} from "../../../message/game/UserDeputyData";
import {
  PetTalenData,
  UserPetTalenResetGS2C,
  UserPetTalenUpgradeGS2C,
} from "../../../message/game/userPetTalenMsg";
import { game } from "../../game";
import { ask } from "../../manager/ask";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { GROWTH_SOUND, SoundUtils } from "../../manager/SoundUtils";
import { single } from "../../single";
import { type VQPetBondTbl, VQPetTbl } from "../../tbl";
import { LocalUtil } from "../../utils/LocalUtil";
import { FloatEffect } from "../floatText/FloatEffect";
import { PetDescTab } from "../VQPetDesc/PetDescTab";
import { petTalentOf } from "../VQProp/fightProps";
import { PetPowerCache } from "./PetPowerCache";
import { bondsMetBy } from "./rules/bonds";

/**
 * Handed to the preview window as its third argument, to tell a sample of a kind from a pet that
 * somebody owns.
 */
export enum PetShowType {
  Preview,
  Other,
}

/** The player's pets. This last subject takes the server's answers and opens the windows. */
export class PetMgr extends PetPowerCache {
  static get inst(): PetMgr {
    return single(PetMgr);
  }

  // Slots count from 1, and stand as the player has arranged them last.

  /** 0 when none is free. */
  static getOneFormationPos(): number {
    // The map of openings counts from 0 and the arranged lineup from 1, hence the `idx + 1`. With
    // slots 1 and 2 taken and the third open, `find` gives 2 and the result is 3; when it finds
    // nothing, -1 + 1 gives 0.
    const lineup = PetMgr.inst.getArranged();
    const isFree = (idx: number) => !lineup.has(idx + 1) && PetMgr.isSlotCanPutOn(idx);
    return ([...PetMgr.FormationSlotOpenIdMap.keys()].find(isFree) ?? -1) + 1;
  }

  /** 0 for a pet of the bag. */
  static getPetFormationIdx({ id }: Pick<DeputyGS2C, "id">): number {
    return [...PetMgr.inst.getArranged()].find(([, pet]) => pet.id === id)?.[0] ?? 0;
  }

  static putOn(slot: number, pet: DeputyGS2C): void {
    // `sendFormationMsg` remembers the request at once, so a second change made before the answer
    // builds on this one instead of undoing it.
    sendLineup(PetMgr.inst.getArranged().set(slot, pet));
  }

  static putOff(slot: number): void {
    const lineup = PetMgr.inst.getArranged();
    // `delete` is false for a slot that was empty, and then nothing is sent.
    if (lineup.delete(slot)) sendLineup(lineup);
  }

  /** Partner 0 frees the pet of the one that it has. The list then moves: a double tap would choose another. */
  static sendPetFriend(petId: number, friendId: number): void {
    // Both values travel as strings, the partners as a JSON list. Partner 0 becomes an empty list,
    // which `onPetFriend` reads as no partner.
    const strvalue = [String(petId), toJson(friendId ? [friendId] : [])] as const;
    const options = { alone: true, rests: true };
    ask(PetMgr.inst, eCmdType.friendToDeputy, { strvalue: [...strvalue], ...options });
  }

  /** The arrows of the window step through `pets`. */
  static openPetDescView(
    petId: number,
    tab: number = PetDescTab.Level,
    pets: readonly DeputyGS2C[] = [],
  ): void {
    // Equipment can be viewed only for a pet in the lineup; for others a floating text appears and
    // the window stays shut.
    if (tab === PetDescTab.Equip && !DC.isDeputyUsed(petId))
      return void FloatEffect.upItems("未上阵不可查看装备");
    FGUIManager.ins.show(UINameConst.VQPetDescMainView, [petId, tab, pets]);
  }

  /** A kind of pet at its top level. */
  static openPetPreview(cfgId: number): void {
    const row = VQPetTbl.getCfg(cfgId);
    // An unknown kind opens nothing.
    if (row)
      openPreview(DeputyGS2C.with({ cfgId, lv: row.max_level }), DC.selfVo, PetShowType.Preview);
  }

  static openOthersPet(pet: DeputyGS2C, owner?: SharedUserData | null): void {
    openPreview(pet, owner, PetShowType.Other);
  }

  /** A lesser pet is presented once on a device; `skip` spends that once without a show. */
  static isNeedShowSpecial(cfgId: number, skip = false): boolean {
    // Asking has a side effect for a lesser pet: the first call stores its kind, whatever `skip`
    // says, and later calls return false. From quality S upwards nothing is stored, so the answer
    // depends on `skip` alone. An unknown kind is neither shown nor stored.
    const row = VQPetTbl.getCfg(cfgId);
    if (!row) return false;
    if (row.quality >= PetMgr.PET_QUALITY_S) return !skip;
    const { _localPetKey: key } = PetMgr.inst;
    const shown = LocalUtil.getLocalList<number>(key) ?? [];
    if (shown.includes(cfgId)) return false;
    LocalUtil.setAnyLocal(key, [...shown, cfgId]);
    return !skip;
  }

  /**
   * Names the list in local storage. Under another key the list would start empty, and lesser pets
   * would be presented again.
   */
  readonly _localPetKey = "vq_shownPets";
  /** A way of talents has been chosen, and the change of shape has not been shown yet. */
  showTransition = false;
  /** The pet for which it has been chosen. */
  transitionPetId = 0;
  /** The bonds that the player has formed. */
  bondIds: number[] = [];

  constructor() {
    super();
    GSMIns.onRecord(DeputyLevelUpGS2C, this, this.onDeputyLevelUpMSG)
      .onRecord(DeputyUpdateGS2C, this, this.onDeputyUpdate)
      .onRecord(DeputyComposeGS2C, this, this.onDeputyCompose)
      .onRecord(DeputyExchangeMSG, this, this.onDeputyExchange)
      .onRecord(PetTalenData, this, this.onPetTalentDataMsg)
      .onRecord(UserPetTalenUpgradeGS2C, this, this.onPetTalentUpgradeMsg)
      .onRecord(UserPetTalenResetGS2C, this, this.onPetTalentResetMsg)
      .onRecord(DeputySuperWeaponMsg, this, this.onPetSuperWeaponMsg)
      .onGranted(eCmdType.friendToDeputy, this, this.onPetFriend)
      .onGranted(eCmdType.petBond, this, this.onPetBond);
  }

  /** Those that the pets meet, and that the player has not formed yet. */
  getNewBonds(): VQPetBondTbl[] {
    // Reads the dictionary, so it has to be rebuilt before this is asked about pets that have just
    // come or gone.
    return bondsMetBy(Object.values(DC.deputyDic)).filter(({ id }) => !this.bondIds.includes(id));
  }

  onDeputyLevelUpMSG({ depId, curLv }: DeputyLevelUpGS2C): void {
    // The level is set on the record's own objects, before the dictionary is rebuilt from them.
    for (const pet of recordsOf(depId)) pet.lv = curLv;
    SoundUtils.ins.playSoundById(GROWTH_SOUND);
    DC.initDeputyDic();
    E.ins.event(EventName.DEPUTY_SHIP_DATA_CHANGE, 1);
  }

  onPetTalentDataMsg(talent: PetTalenData): void {
    const held = petTalentOf(
      DC.selfVo,
      talent.frontTalentGroup,
      talent.talentGroupA,
      talent.talentGroupB,
    );
    // Assigning into the held entry keeps one entry for these groups; a push is right only when
    // none exists yet.
    if (held) Object.assign(held, talent.copyOne());
    else DC.selfVo.userPetTaletData.petTalenArr.push(talent.copyOne());
    E.ins.event(EventName.VQ_PET_TALENT_DATA_REFRESH);
  }

  onPetTalentUpgradeMsg({ petTalenData, costPetIdArr }: UserPetTalenUpgradeGS2C): void {
    // The eaten pets leave both lineup and bag before the talent event fires, so listeners no
    // longer find them.
    DC.takeFromLineup(costPetIdArr);
    DC.takeFromBag(costPetIdArr);
    DC.initDeputyDic();
    this.onPetTalentDataMsg(petTalenData);
  }

  onPetTalentResetMsg({ petTalenData, inv }: UserPetTalenResetGS2C): void {
    this.onPetTalentDataMsg(petTalenData);
    // Only the first entry of `inv` is taken as the refund; with an empty list there is neither an
    // addition nor a popup.
    const refund = inv.at(0)?.copyOne();
    if (refund) {
      DC.addInventoryToC(refund);
      E.ins.event(EventName.START_POPUP, [PopupType.Settlement, [refund]]);
    }
    // The refresh inside `onPetTalentDataMsg` came before the refund was added, so this second one
    // lets listeners count the returned items.
    E.ins.event(EventName.VQ_PET_TALENT_DATA_REFRESH);
  }

  onPetSuperWeaponMsg({ depId, swLv, costIdArr }: DeputySuperWeaponMsg): void {
    const pet = DC.getDeputyById(depId);
    // Must stand before `takeFromBag`: for a pet that is not held, no material may vanish.
    if (!pet) return;
    pet.swLv = swLv;
    DC.takeFromBag(costIdArr);
    DC.initDeputyDic();
    E.ins.event(EventName.PET_SUPER_WEAPON_LV_UP, [this]);
  }

  private onDeputyUpdate({ arr }: DeputyUpdateGS2C): void {
    // Only pets already held are overwritten; an unknown id is passed over, not added.
    arr.forEach(overwrite);
    E.ins.event(EventName.DEPUTY_SHIP_DATA_CHANGE);
  }

  /** A pet of the lineup keeps its id, and so its slot. */
  private onDeputyCompose({ depIdArr, newDeputyArr, newDeputyPosArr }: DeputyComposeGS2C): void {
    // Materials go first, then new pets join the bag, and pets of the lineup are overwritten where
    // they stand. The dictionary is rebuilt once all three are done.
    DC.takeFromBag(depIdArr);
    DC.selfVo.bagData.deputyBagData.deputyArr.push(...newDeputyArr.map((pet) => pet.copyOne()));
    newDeputyPosArr.forEach(overwrite);
    DC.initDeputyDic();
    E.ins.event(EventName.DEPUTY_SHIP_DATA_CHANGE);
  }

  private onDeputyExchange({ depIdArr }: DeputyExchangeMSG): void {
    DC.takeFromBag(depIdArr);
    DC.initDeputyDic();
    E.ins.event(EventName.DEPUTY_SHIP_DATA_CHANGE);
  }

  /** A partner assists one pet at a time. */
  private onPetFriend({ value1: [, petId, friends] }: Granted<eCmdType.friendToDeputy>): void {
    const bound = fromJson(friends) ?? [];
    // If pet 5 is given partner 3, pet 8 with partners 3 and 4 keeps only 4. An empty list clears
    // the named pet and leaves the others alone.
    for (const pet of Object.values(DC.deputyDic))
      pet.fIdArr =
        pet.id === Number(petId) ? bound : pet.fIdArr.filter((id) => !bound.includes(id));
    E.ins.event(EventName.PET_FRIEND_CHANGE);
  }

  private onPetBond({ value1: [, ids] }: Granted<eCmdType.petBond>): void {
    // The answer replaces the whole list, which `getNewBonds` then leaves out.
    this.bondIds = fromJson(ids) ?? [];
    E.ins.event(EventName.PET_BOND_CHANGE);
  }
}

function sendLineup(lineup: ReadonlyMap<number, DeputyGS2C>): void {
  // Two parallel lists: a map yields keys and values in the same order, so each slot stays matched
  // with its pet.
  PetMgr.inst.sendFormationMsg(
    [...lineup.keys()],
    [...lineup.values()].map(({ id }) => id),
  );
}

function openPreview(
  pet: DeputyGS2C,
  owner: SharedUserData | null | undefined,
  type: PetShowType,
): void {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTipsPetPreviewView, {
    args: [pet, owner, type],
    showAni: enumWindowAniType.Scale,
  });
}

/** The player record's own, wherever the pet stands. */
function recordsOf(id: number): DeputyGS2C[] {
  // Returns the objects themselves, from the lineup and the bag, so that callers can write to
  // them. The list is empty for an unknown id.
  const { deputyData, bagData } = DC.selfVo;
  const standing = deputyData.deputyPosArr.map(({ deputy }) => deputy);
  return [...standing, ...bagData.deputyBagData.deputyArr].filter((pet) => pet.id === id);
}

function overwrite(pet: DeputyGS2C): void {
  // Assigning keeps the held object in place, so references to it see the new values.
  for (const held of recordsOf(pet.id)) Object.assign(held, pet.copyOne());
}

declare module "../../game" {
  interface Game {
    PetMgr: typeof PetMgr;
  }
}
// Runs when the module is loaded; the declaration above gives the property its type.
game.PetMgr = PetMgr;

declare module "../../manager/E" {
  interface Payloads {
    /** 1 when a pet has only gained levels. */
    [EventName.DEPUTY_SHIP_DATA_CHANGE]: [cause?: 1];
    [EventName.PET_SUPER_WEAPON_LV_UP]: [manager: PetMgr];
  }
}
