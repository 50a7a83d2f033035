import {
  type Callback,
  chance,
  type Controller,
  type DisplayNode,
  itemURL,
  packages,
  Picture,
  runCallback,
  timer,
  type Transition,
  type UI,
  type UIComponent,
  type UIObject,
} from "../../../../engine";
import type { UIList } from "../../../../engine/ui/list";
import { UIText } from "../../../../engine/text/UIText";
import { zvCfg } from "../../../cfg/zvCfg";
import { Camps, Positions, SoundEnum } from "../../../message/enums";
import type { PopBigSkill } from "../../../res/ui/VQBattle";
import { game } from "../../game";
import { ResManager } from "../../manager/ResManager";
import { SoundUtils } from "../../manager/SoundUtils";
import { WorldFightSign } from "../../module/combat/WorldFightSign";
import { VQAntiqueSysSettingTbl, VQFightFailedJumpTbl, VQGamePanelTbl } from "../../tbl";
import { VQ_Drop_ICON_URL } from "../../VQDefines";
import { StringUtils } from "../StringUtils";
import type { HeroLingBaoInfo } from "./lingBaoInfos";

const MASK_LINGERS_MS = 800;

/** The picture behind the title of a chief (1) and of a leader (2). */
const TITLE_PICTURES: Record<number, number | undefined> = { 1: 6, 2: 7 };
/** What their fonts "Font1" and "Font2" are drawn in: silver and gold. */
const TITLE_FILLS: Record<number, readonly string[]> = {
  1: ["#FFFFFF", "#BFE3F5"],
  2: ["#FFFBE0", "#FFC53D"],
};

export interface BigSkillButton {
  skillId?: number;
  isInCD: boolean;
  canCast: boolean;
  skillBtn: { m_t0: Transition };
  fbSkillReadyBar?: UIObject & { m_quality: Controller; m_icon_fb: UIObject };
  /** None for a skill that no lingbao has brought. */
  lingbaoInfo?: HeroLingBaoInfo;
}

/** What a battle view shows around a cast. */
export interface CastUI extends UIObject {
  m_maskState: Controller;
  m_damageVis: Controller;
  m_totalVType: Controller;
  m_damageValue: UIObject;
  m_healValue: UIObject;
  /** The damage of the whole fight. */
  m_lab_totalDamage?: UIObject & { totalDamage?: number };
}

/** One for each place of both camps. */
export const roundBattleShadows: Picture[] = [];

export function initRoundBattleShadows(): void {
  if (roundBattleShadows.length > 0) return;
  for (let i = 0; i < Camps.Num * Positions.Num; i++) {
    const shadow = new Picture(itemURL("VQMain", "img_n7"));
    shadow.anchorX = shadow.anchorY = 0.5;
    roundBattleShadows.push(shadow);
  }
}

export function removeRoundBattleShadows(): void {
  for (const shadow of roundBattleShadows.splice(0)) shadow.destroy();
}

/** One bean for each point of the hero's energy. */
export function collectEnergyDou<Bean extends UIObject>(m_skillButtons: {
  m_list_dou: UIList<Bean>;
}): Bean[] {
  const list = m_skillButtons.m_list_dou;
  const count = VQAntiqueSysSettingTbl.getCfg()?.initMaxEnergy ?? 0;
  list.data = Array.from({ length: count }, (_, i) => i);
  list.numItems = count;
  return [...list.cells];
}

/** The ways to grow stronger that a lost fight offers. */
export function initBeStrong<Cell extends UIObject & { m_desc: UIObject }>(
  list: UIList<Cell>,
  onGoto?: Callback | null,
): void {
  const rows = VQFightFailedJumpTbl.getAllCfg().filter((row) =>
    VQGamePanelTbl.getByCfg(row.moduleID),
  );
  list.setData(rows, ({ name, dec, moduleID }, cell) => {
    cell.text = name;
    cell.icon = `dynamic/sign/${VQGamePanelTbl.getByCfg(moduleID)?.icon}.png`;
    cell.m_desc.text = dec;
    cell.setClick(() => {
      game.JumpView?.jump(moduleID);
      runCallback(onGoto);
    });
  });
}

/** True when the cast is accepted. */
export function onBigSkillBtnClick(skillInfo: BigSkillButton): boolean {
  const { skillId, isInCD, canCast, skillBtn, fbSkillReadyBar: bar, lingbaoInfo } = skillInfo;
  if (!skillId) return false;
  if (isInCD) skillBtn.m_t0.play();
  if (isInCD || !canCast) return false;
  if (bar) bar.visible = true;
  if (bar && lingbaoInfo) {
    bar.m_quality.selectedIndex = lingbaoInfo.starCFG.quality - 1;
    bar.m_icon_fb.icon = `${VQ_Drop_ICON_URL}${lingbaoInfo.lingbaoCFG.pic}.png`;
  }
  return true;
}

/**
 * With targets a cast begins: the field darkens and they join `result`, those who stay lit. Without,
 * `result` is emptied and the field clears a moment later, even if another cast has begun by then.
 */
export function onBattleCastShowMask(
  ui: CastUI,
  result: number[],
  targetActorUIDs?: readonly number[] | null,
): void {
  if (targetActorUIDs) {
    ui.m_damageVis.selectedIndex = 0;
    ui.m_maskState.selectedIndex = 1;
    ui.m_damageValue.text = ui.m_healValue.text = "0";
    result.push(...targetActorUIDs);
  } else if (result.length > 0) {
    result.length = 0;
    timer.once(MASK_LINGERS_MS, null, () => {
      if (!ui.isDisposed) ui.m_maskState.selectedIndex = 0;
    });
  }
}

export function onTotalDamageOrHealShow(
  ui: CastUI,
  isDamage: boolean,
  v: number,
  camp: Camps,
): void {
  ui.m_totalVType.selectedIndex = isDamage ? 0 : 1;
  ui.m_damageVis.selectedIndex = 1;
  const sum = isDamage ? ui.m_damageValue : ui.m_healValue;
  sum.text = String((Number(sum.text) || 0) + v);
  countTotalDamage(ui, isDamage, v, camp);
}

/** Of the whole fight. */
export function countTotalDamage(ui: CastUI, isDamage: boolean, v: number, camp: Camps): void {
  const total = ui.m_lab_totalDamage;
  if (!total || !isDamage || camp !== Camps.Red) return;
  total.totalDamage = (total.totalDamage ?? 0) + v;
  total.text = StringUtils.convertNum(total.totalDamage);
}

export function showMonsterTitle(title: number, type: number, ui: UIComponent): void {
  const picture = TITLE_PICTURES[type];
  const text = ui.getChild("title");
  if (!picture || !(text instanceof UIText)) return;
  text.font = itemURL("VQMonsterTitle", `Font${type}`);
  text.fill = TITLE_FILLS[type];
  text.setVar("lv", title).flushVars();
  ui.icon = `dynamic/icon/VQMonsterTitle/title${picture}.png`;
}

/** `screen` shows the fight: its music gives way to that of the player's windows over it. */
export function onRoundBattleStartSetBGMusic(
  sign: WorldFightSign | undefined,
  screen?: unknown,
): void {
  const choice = zvCfg.BATTLE_RANDOM_BG_MUSIC ?? [];
  let music: number = SoundEnum.VQ_BATTLE_BG_MUSIC;
  if (sign === WorldFightSign.TeamBoss) {
    music = game.VQTeamCtrl?.getCurrTeamCfg()?.fight_bgm ?? music;
  } else if (choice.length > 0) music = chance.pick(choice);
  SoundUtils.ins.enter(screen, music);
}

/** It disposes of itself. The battle's package is loaded while there is a battle view. */
export function popBigSkillUIEffect(
  parent: DisplayNode,
  skillIcon: string,
  x: number,
  y: number,
): UI<typeof PopBigSkill> {
  const pop = packages.createObject("VQBattle", "PopBigSkill") as UI<typeof PopBigSkill>;
  parent.addChild(pop).setXY(x, y);
  ResManager.getResAndPlayGloader(pop.m_comp.m_blink, "VQEffectDiFengXunHuan", "Effect");
  pop.m_comp.m_icon.url = skillIcon;
  pop.m_t0.play(() => pop.dispose());
  return pop;
}
