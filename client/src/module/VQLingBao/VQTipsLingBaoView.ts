/*
 * Shows one lingbao at a given star row and lets the player share it, develop it, put it on the
 * tree or take it off. `onEnable` stores the ids and the position, and the click handlers work
 * from these stored values, so it has to run before them. Putting on and taking off share `send`,
 * where position 0 means off. Each of the four actions closes the panel.
 */
import { ChatShareTypeEm } from "../../../message/enums";
import { LingBaoItem } from "../../../message/game/LingBaoMsg";
import { type TipLine, UI_VQTipsLingBaoView } from "../../../res/ui/VQLingBao/tips";
import { ChatManager } from "../../manager/ChatManager";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase, offer } from "../../manager/FGUI";
import { VQLingBaoPosTbl, VQLingBaoStarLvTbl, VQLingBaoTbl, VQPropTbl } from "../../tbl";
import { onLinkSkill } from "../../utils/VQViewUtils";
import {
  type LingBaoTipsArgs,
  openDevelop,
  qualityName,
  showInCell,
  skillText,
  typeName,
} from "./lingbaoLook";
import { DevelopPage } from "./VQLingBaoDevelopMainCtrl";
import { VQLingBaoMgr } from "./VQLingBaoMgr";
import { StringUtils } from "../../utils/StringUtils";

type Line = readonly [name: string, value: string];

/** All about one lingbao, and what can be done with it. */
export class VQTipsLingBaoView extends FUIBase<UI_VQTipsLingBaoView> {
  static override ui = UI_VQTipsLingBaoView;
  override beginsAnew = true;
  override closesOnMask = true;
  protected override readonly follows = [EventName.STOCK_CHANGED];

  private cfgId = 0;
  private starLvId = 0;
  /** Where it is placed; 0 for nowhere. */
  private pos = 0;

  /** 0 for none. */
  private get freePos(): number {
    return VQLingBaoMgr.ins.freePos(VQLingBaoTbl.getCfg(this.cfgId)?.type ?? 0);
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_share.onClick(this, this.onClickShare);
    ui.m_btn_develop.onClick(this, this.onClickDevelop);
    // `freePos` is 0 when no slot is left, which yields the reason; otherwise there is none. The
    // getter is asked again when the lingbao is sent, so the slot is the one free at that moment,
    // not the one free when the panel opened.
    const whyNot = () => (this.freePos ? undefined : "没有空位置了，拖到别的灵宝上可以替换");
    offer(this, ui.m_btn_on, whyNot, () => this.send(this.freePos));
    ui.m_btn_off.onClick(this, this.onClickPutOff);
    ui.m_skill.onLink(this, onLinkSkill);
  }

  override onEnable({ cfgId, starLv, showBtns }: LingBaoTipsArgs): void {
    const { ui } = this;
    const mgr = VQLingBaoMgr.ins;
    const row = VQLingBaoTbl.getCfg(cfgId);
    // Stored before the check for a row, so that the handlers never act on the lingbao shown
    // before.
    Object.assign(this, { cfgId, starLvId: starLv, pos: mgr.posOf(cfgId) });
    if (!row) return;
    const { pos } = this;
    const { quality = 1, star = 0 } = VQLingBaoStarLvTbl.getCfg(starLv) ?? {};
    ui.m_tipBg.quality = quality;
    showInCell(ui.m_item, cfgId, starLv);
    // `showInCell` has just set the star count, so this must come after it. The stars are shown by
    // `m_list_star` instead, and as rows count them from 0, star 0 fills one.
    ui.m_item.starCount = 0;
    ui.m_name.text = row.name;
    ui.m_list_star.value = star + 1;
    const tags = [typeName(row.type), row.effectArea, row.effectName, row.effectName2];
    ui.m_list_tag.setData(
      tags.filter((tag): tag is string => Boolean(tag)),
      (tag, cell) => (cell.text = tag),
    );

    // Levels belong to slots, not to the lingbao, so one that is placed nowhere counts with level
    // 0.
    const level = pos ? mgr.getSlotLv(pos) : 0;
    const props = mgr.getProps(starLv, level, cfgId);
    ui.m_list_main.setData(
      props.map(([key, value]): Line => [
        VQPropTbl.getName(key),
        VQPropTbl.convertPropValueToText(key, value),
      ]),
      showLine,
    );
    ui.m_skill.text = skillText(cfgId, starLv);
    ui.m_desc.text = row.desc;
    const details: Line[] = [
      ["品质", `${qualityName(starLv)} ${star + 1}星`],
      ["住处", pos ? placeName(pos, level) : "还没上树"],
      ["碎片", StringUtils.convertNum(DC.getItemCostNum(row.fragId))],
    ];
    ui.m_list_detail.setData(details, showLine);

    ui.m_btns.visible = ui.m_btn_share.visible = showBtns;
    ui.m_btn_on.visible = !pos;
    ui.m_btn_off.visible = pos > 0;
    const canStar = mgr.canStar(cfgId, starLv);
    ui.m_btn_develop.m_redState.selectedIndex = Number(canStar);
    ui.m_btn_develop.m_red.visible = canStar;
  }

  private onClickShare(): void {
    const { cfgId, starLvId } = this;
    const item = LingBaoItem.with({ cfgId, starLvId });
    ChatManager.ins.onClickShare(ChatShareTypeEm.LingBao, String(cfgId), item);
    this.close();
  }

  private onClickDevelop(): void {
    const { pos: slot, cfgId, ui } = this;
    // The red state set in `onEnable` is read back here. A lingbao without a slot has no level to
    // raise and goes to the star page, as does one that can gain a star; the others go to the
    // level page.
    const isStar = !slot || ui.m_btn_develop.m_redState.selectedIndex === 1;
    openDevelop(isStar ? DevelopPage.Star : DevelopPage.Level, { slot, cfgId });
    this.close();
  }

  private onClickPutOff(): void {
    this.send(0);
  }

  private send(pos: number): void {
    const { curPresetId } = DC.selfVo.lingbaoUserData;
    VQLingBaoMgr.ins.sendLingBaoBattleMsg(curPresetId, this.cfgId, pos);
    this.close();
  }
}

function showLine([name, value]: Line, cell: TipLine, index: number): void {
  cell.m_name.text = name;
  cell.m_value.text = value;
  cell.m_c1.selectedIndex = Number(index % 2 === 0);
}

/**
 * The number counts within the slot's type, not by its id: the third row of a type reads 3号位
 * whatever id it has. A position without a row falls back to type 0 and, if not found there, to
 * number 0.
 */
function placeName(pos: number, level: number): string {
  const type = VQLingBaoPosTbl.getCfg(pos)?.type ?? 0;
  const index = VQLingBaoPosTbl.getCfgByType(type).findIndex(({ id }) => id === pos);
  return `${typeName(type)}${index + 1}号位 ${level}级`;
}
