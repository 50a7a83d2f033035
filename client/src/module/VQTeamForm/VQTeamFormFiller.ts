/*
 * Draws the members of a team on the platforms of a VQTeamForm: a column for each, with hero and
 * pets in the upper rows and the lamp in the last. A fill first finds the player's own column,
 * then sets or clears the platforms group by group. Names, states and data are written every time,
 * while figures, which load asynchronously, are made only when the look remembered for the
 * platform has changed. VQTeamFormDragger reads the data and kinds left here, so its resetTblMouse
 * has to run after a fill.
 */
import { DisplayNode, type Skeleton } from "../../../../engine";
import { fromJson, type Json } from "../../../message/commands";
import { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import type { UserPetTalenData } from "../../../message/game/userPetTalenMsg";
import { TEAM_SLOT_HERO } from "../../../message/vq/teamData";
import type { TeamPlatform } from "../../../res/ui/VQTeamForm";
import { onDark } from "../../../res/ui/VQCommon";
import { DC } from "../../manager/DataCenter";
import { ResManager } from "../../manager/ResManager";
import {
  VQHQ2LevelTbl,
  VQHQ2PanTbl,
  VQHQ2StoneLevelTbl,
  VQHQ2Tbl,
  VQPetTbl,
  VQSkinTbl,
} from "../../tbl";
import { showLocalPlayer, showPlayer, showSK } from "../../utils/VQViewUtils";
import type { PlayerLook } from "../../utils/VQViewUtils/players";
import { VQResUrlEm } from "../../VQDefines";
import { PetMgr } from "../VQPet/PetMgr";
import type { VQTeamForm } from "./VQTeamForm";

const HERO_SCALE = 0.64;
const PET_SCALE = 0.78;
const SOUL_SCALE = 0.5;
/** Everybody looks at the enemy. */
const FROM_BEHIND = "idle_b";
const UNIT_ROWS = [0, 1, 2];
const SOUL_ROW = 3;
const NOBODY = -1;

/** What the platforms need to know of a member, in whatever kind of team. */
export interface TeamFighter extends PlayerLook {
  username: string;
  nickname: string;
  pet: readonly Json<DeputyGS2C>[];
  /**
   * By row: TEAM_SLOT_HERO for the member himself, otherwise a place in `pet`, counted from 1.
   */
  pos: readonly number[];
  horcruxId: number;
  horcruxLv: number;
  horcruxHsfLv: number;
  isReady?: boolean;
}

/** The pet of a position, if it is one. */
export function petAt({ pet }: Pick<TeamFighter, "pet">, pos: number): DeputyGS2C | undefined {
  // pos 1 reads pet[0]; 0 would read pet[-1], which holds nothing.
  const data = pos === TEAM_SLOT_HERO ? undefined : fromJson(pet[pos - 1]);
  if (!data) return undefined;
  const record = new DeputyGS2C();
  record.copydata(data);
  return record;
}

/** Puts the members of a team on its platforms. */
export class VQTeamFormFiller {
  /** What each platform shows, so that a figure which stays is not made again. */
  private readonly shown = new Map<TeamPlatform, string>();

  constructor(readonly form: VQTeamForm) {}

  /** `users` in the order of the groups; a free seat leaves its column empty. */
  fill(users: readonly (TeamFighter | undefined)[]): void {
    const self = DC.selfVo.username;
    // Must come before the platforms are set, since setUnit compares with it. It is -1 when the
    // player is not among the users, and then no column counts as his.
    this.form.myGroupIdx = users.findIndex((user) => user?.username === self);
    this.form.tblGroupPos.forEach((_, groupIdx) => {
      const user = users[groupIdx];
      for (const rowIdx of UNIT_ROWS) this.setUnit(user, groupIdx, rowIdx);
      if (user?.horcruxId) this.setHQSpine(user, groupIdx, SOUL_ROW);
      else this.clear(this.form.getTbl(this.form.getTblIdx(groupIdx, SOUL_ROW)));
    });
  }

  setHQSpine(user: TeamFighter, groupIdx: number, rowIdx: number): void {
    const tbl = this.form.getTbl(this.form.getTblIdx(groupIdx, rowIdx));
    const { horcruxId, horcruxHsfLv, horcruxLv } = user;
    tbl.visible = tbl.m_spine.visible = tbl.m_spine0.visible = true;
    // Without data the dragger does not listen to presses on this platform.
    tbl.data = undefined;
    tbl.m_txt_name.text = "";
    this.setStates(tbl, user, { pet: 0, kind: 2 });
    // The key names all that the lamp and its plate are chosen by; a value added to either must
    // join it, or the old figure stays.
    if (!this.isNew(tbl, `soul ${horcruxId} ${horcruxHsfLv} ${horcruxLv}`)) return;
    void this.createHLSpine(horcruxId, horcruxHsfLv, tbl.m_spine);
    void this.createHPSpine(horcruxId, horcruxLv, tbl.m_spine0);
  }

  async createHLSpine(
    hlId: number,
    hlLv: number,
    parent: DisplayNode,
  ): Promise<Skeleton | undefined> {
    return showSoul(VQHQ2LevelTbl.getCfg(hlId, hlLv)?.square, parent, FROM_BEHIND);
  }

  /** The plate under a lamp; its kind follows from the lamp's. */
  async createHPSpine(
    hlId: number,
    hsfLv: number,
    parent: DisplayNode,
  ): Promise<Skeleton | undefined> {
    // Level 0 counts as level 1.
    const plate = VQHQ2PanTbl.getCfg(VQHQ2StoneLevelTbl.getCfg(hsfLv || 1)?.square ?? 0);
    const skins = plate && [plate.skin1, plate.skin2, plate.skin3];
    // Types count from 1, so type 2 takes skin2. An unknown lamp gives index -1, hence no skin,
    // and showSoul empties the parent.
    return showSoul(skins?.[(VQHQ2Tbl.getCfg(hlId)?.type ?? 0) - 1], parent, 0);
  }

  /**
   * Where the pet has no skin to show, the parent is left as it is: setUnit has already handed
   * over an empty stand.
   */
  async createPetSpine(
    cfgId: number,
    parent: DisplayNode,
    talents?: UserPetTalenData,
  ): Promise<Skeleton | undefined> {
    const skinId = PetMgr.getPetSkinID(cfgId, talents);
    if (skinId === undefined) return undefined;
    const skin = VQSkinTbl.getCfg(skinId);
    if (!skin) return void console.error("未找到宠物皮肤", skinId);
    if (!skin.res) return void console.error(`${cfgId}: skin ${skinId} has no res`);
    return showSK(VQResUrlEm.skillBaseUrl + skin.res, parent, {
      scale: skin.scale * PET_SCALE,
      aniName: FROM_BEHIND,
    });
  }

  onDestroy(): void {
    this.shown.clear();
  }

  private setUnit(user: TeamFighter | undefined, groupIdx: number, rowIdx: number): void {
    const tbl = this.form.getTbl(this.form.getTblIdx(groupIdx, rowIdx));
    const pos = user?.pos[rowIdx] ?? 0;
    const pet = user && petAt(user, pos);
    const isHero = pos === TEAM_SLOT_HERO;
    const isOwn = groupIdx === this.form.myGroupIdx;
    // An empty place is cleared in another member's column but stays visible in the player's own,
    // marked by m_isEmpty.
    if (!user || !(isHero || pet || isOwn)) return this.clear(tbl);

    const canSwitch = isOwn && !isHero;
    tbl.visible = tbl.m_spine.visible = true;
    tbl.data = { groupIdx, rowIdx, pos, petSwitch: canSwitch };
    this.setStates(tbl, user, { pet: Number(canSwitch), kind: Number(isHero) });
    tbl.m_isEmpty.selectedIndex = Number(!isHero && !pet);
    const row = pet && VQPetTbl.getCfg(pet.cfgId);
    // A team does not know of the others' talents.
    const talents = user.username === DC.selfVo.username ? DC.selfVo.userPetTaletData : undefined;
    const name = (row && PetMgr.getPetName(row.id, talents)) ?? "";
    if (row) ResManager.setLabWithQuality(tbl.m_txt_name, row.quality, name);
    else tbl.m_txt_name.set({ text: isHero ? user.nickname : "", color: onDark.main });
    if (isHero) {
      const { sex, job, jobW, skinCloth, skinWeapon, skinWing } = user;
      // Whatever changes the hero's figure belongs in this key. The nickname does not, as the text
      // above is set on every call.
      const look = [user.username, sex, job, jobW, skinCloth, skinWeapon, skinWing].join(" ");
      // standIn removes the old figure, so it may run only once isNew has said yes.
      if (this.isNew(tbl, `hero ${look}`)) void showHero(user, standIn(tbl.m_spine), isOwn);
    } else if (this.isNew(tbl, `pet ${pet?.cfgId ?? 0}`)) {
      // An empty place has the look `pet 0`: the former figure goes and the stand remains bare.
      const stand = standIn(tbl.m_spine);
      if (pet) void this.createPetSpine(pet.cfgId, stand, talents);
    }
  }

  /**
   * `kind` is 0 for a pet, 1 for a hero and 2 for a lamp. The dragger reads it from m_c4 to decide
   * whether a press may move a unit or a whole group.
   */
  private setStates(
    tbl: TeamPlatform,
    { username, isReady }: TeamFighter,
    { pet, kind }: { pet: number; kind: number },
  ): void {
    tbl.m_c1.selectedIndex = Number(username === DC.selfVo.username);
    tbl.m_c2.selectedIndex = pet;
    tbl.m_c3.selectedIndex = Number(isReady === true);
    tbl.m_c4.selectedIndex = kind;
  }

  private clear(tbl: TeamPlatform): void {
    tbl.data = { groupIdx: NOBODY, rowIdx: NOBODY, pos: NOBODY, petSwitch: false };
    // The data above is still an object, so it is the hidden m_spine that keeps the dragger from
    // listening here.
    tbl.m_spine.visible = tbl.m_spine0.visible = false;
    tbl.m_txt_name.text = "";
    for (const state of [tbl.m_c1, tbl.m_c2, tbl.m_c3, tbl.m_isEmpty]) state.selectedIndex = 0;
    // Recording the empty look also makes sure that the same member is drawn again when he comes
    // back.
    if (!this.isNew(tbl, "")) return;
    tbl.m_spine.removeChildren(true);
    tbl.m_spine0.removeChildren(true);
  }

  /**
   * Asking also records the look: a second call with the same one says no, so whoever gets a yes
   * has to draw.
   */
  private isNew(tbl: TeamPlatform, look: string): boolean {
    if (this.shown.get(tbl) === look) return false;
    this.shown.set(tbl, look);
    return true;
  }
}

/** A hero may be two skeletons, himself and his wings: whoever lifts him takes both. */
function standIn(holder: DisplayNode): DisplayNode {
  // The dragger lifts only the holder's first child, so everything of a figure has to hang on this
  // one node. It stands at the middle of the lower edge, where spineBack also puts a returned
  // figure.
  holder.removeChildren(true);
  return holder.addChild(new DisplayNode()).setXY(holder.width / 2, holder.height);
}

async function showHero(user: TeamFighter, stand: DisplayNode, isOwn: boolean): Promise<void> {
  // In a member's record `job` and `jobW` are the clothes and the weapon that he wears.
  const { skinCloth = user.job, skinWeapon = user.jobW } = user;
  // The player's own hero is drawn without the record from the team.
  const [hero] = await (isOwn
    ? showLocalPlayer(stand, HERO_SCALE)
    : showPlayer(stand, { ...user, skinCloth, skinWeapon }, HERO_SCALE));
  hero?.play(FROM_BEHIND, true);
}

async function showSoul(
  skinId: number | undefined,
  parent: DisplayNode,
  aniName: string | number,
): Promise<Skeleton | undefined> {
  const skin = VQSkinTbl.getCfg(skinId ?? 0);
  // Without a skin the parent is emptied, or the former lamp or plate would remain.
  if (!skin) return void parent.removeChildren(true);
  const place = { ax: 0.5, ay: 0.5, scale: SOUL_SCALE, aniName };
  return showSK(VQResUrlEm.skillBaseUrl + skin.res, parent, place);
}
