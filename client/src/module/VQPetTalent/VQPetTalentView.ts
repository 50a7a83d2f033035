/*
 * Draws a pet's talent tree and lets the player learn nodes, choose one of two ways and watch the
 * change of shape that follows. The getter `tree` gathers pet, row and talents afresh for each
 * action, and refreshView picks one page from them: nodes of the front, the choice at the fork, or
 * nodes of the way. Learning goes from gatherCost through a request back to refresh. Choosing a
 * way goes through requestWay, whose marks on PetMgr are read when the talent data event comes,
 * and playTransitionEff then holds ordinary refreshes back until it ends.
 */
import type { Skeleton } from "../../../../engine";
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import {
  type PetTalenData,
  UserPetTalenUpgradeC2GS,
  UserPetTalenUpgradeGS2C,
} from "../../../message/game/userPetTalenMsg";
import { SHEET_HEIGHT } from "../../../res/ui/VQPetDesc";
import {
  CHOICE_SHEET_HEIGHT,
  type NodePanel,
  type TalentGain,
  UI_VQPetTalentView,
} from "../../../res/ui/VQPetTalent";
import { askRecord } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, type UIInfo, UINameConst } from "../../manager/FGUI";
import { ResManager } from "../../manager/ResManager";
import { type AttrPair, VQPetSkinTbl, VQPetTalentTbl, VQPetTbl, VQPropTbl } from "../../tbl";
import { playSk, showSK } from "../../utils/VQViewUtils";
import { getReachedTalents } from "../combat/world/petTalents";
import { FloatEffect } from "../floatText/FloatEffect";
import { openSkillTip } from "../VQPet/petLists";
import { PetMgr } from "../VQPet/PetMgr";
import { nextTalent } from "../VQPet/rules/talents";
import { PetDescPage, type PetPageArgs } from "../VQPetDesc/PetDescPage";
import { gatherCost, showCost } from "../VQPetExchange/petCosts";
import { freshTalent, talentRefusal, TRANSFER_LEVEL, withNode } from "./rules";
import { gainsBetween, propsWith } from "./talentGains";
import {
  createPetSpine,
  describeSkills,
  elementOf,
  getEffUrl,
  markWay,
  requestWay,
  showWay,
  talentIcon,
  UI_EFFECTS,
  waysOf,
} from "./ways";

const GROUNDS = "dynamic/ui/uibg/";
/** A key counts as the first of these that it contains. */
const GAIN_TYPES = ["ATK", "DEF", "HP"];
/**
 * Multiplied with the scale that the skin's row gives.
 */
const FIGURE_SCALE = 2.2;
const EFFECT_SCALE = 4;
const SCALED = { showAni: enumWindowAniType.Scale };

/**
 * What a handler needs about one pet, read together, so that a request still names the same pet
 * after the page has moved on.
 */
interface Tree {
  pet: DeputyGS2C;
  row: VQPetTbl;
  talent: PetTalenData;
}

/** The page of a starred pet's talents: the front talent, the choice of a way, and that way. */
export class VQPetTalentView extends PetDescPage<UI_VQPetTalentView> {
  static override ui = UI_VQPetTalentView;

  readonly _transferLv = TRANSFER_LEVEL;
  readonly getEffUrl = getEffUrl;
  readonly createPetSpine = createPetSpine;
  /**
   * The way marked at the fork, 0 until the fork is first opened. It is only a local choice until
   * onClickStreng sends it.
   */
  _selectTalentGroup = 0;
  /**
   * The pets picked as the price, from the pick until the answer.
   */
  _selectPetIds: number[] = [];
  /** The node to learn next. */
  _nextCfg: VQPetTalentTbl | undefined;
  /**
   * Whether the player has opened the choice. refreshView drops it when the pet is not at the
   * fork.
   */
  _isClickFrontEff = false;
  /** The node that has just been learned, while the rows show their gain. */
  _showFrontTalentID = 0;

  /**
   * Values before the change, and the rises. A row of the list is an index into the rises, which
   * then look their old value up by key.
   */
  private props: [now: Map<string, number>, gains: AttrPair[]] = [new Map(), []];
  private figure: Skeleton | undefined;
  /** Of the change of shape that is playing. Whatever ends it early drops it. */
  private change: object | undefined;

  /**
   * Undefined without a pet, without its row or for a kind that has no front talents. A pet that
   * has learned nothing gets a fresh record, so callers need no case for it.
   */
  private get tree(): Tree | undefined {
    const { pet } = this;
    const row = pet && VQPetTbl.getCfg(pet.cfgId);
    if (!row?.frontTalentgroup || !pet) return undefined;
    return { pet, row, talent: PetMgr.getPetTalentData(row.id) ?? freshTalent(row) };
  }

  /**
   * While the change of shape plays, a redraw would turn the page away from it. playTransitionEff
   * calls refreshView itself at its end.
   */
  refresh(): void {
    if (!this.change) this.refreshView();
  }

  /**
   * The next node must be set before showNodes, which reads it. The pet is at the fork when no way
   * is chosen and the front level has reached 11: level 10 shows the front, level 11 allows the
   * choice.
   */
  refreshView(): void {
    const { ui, tree } = this;
    if (!tree) return;
    const { selectTalent, frontTalentLv } = tree.talent;
    const isAtFork = !selectTalent && frontTalentLv >= this._transferLv;
    this._nextCfg = nextTalent(tree.row, tree.talent);
    this._isClickFrontEff &&= isAtFork;
    ui.m_bg2.url = `${GROUNDS}petTalentBg${tree.row.type}.jpg`;
    if (this._isClickFrontEff) this.showChoice(tree.row);
    else this.showNodes(selectTalent ? ui.m_talentView3 : ui.m_talentView1, tree, isAtFork);
    this.turnTo(this._isClickFrontEff ? "choice" : selectTalent ? "way" : "front");
  }

  onRenderPropList(index: number, cell: TalentGain): void {
    const [now, gains] = this.props;
    const [key, gain] = gains[index];
    const value = now.get(key) ?? 0;
    const type = GAIN_TYPES.findIndex((part) => key.includes(part));
    // A key that contains none of the parts leaves the icon as it is.
    if (type >= 0) cell.m_type.selectedIndex = type;
    cell.title = VQPropTbl.getCfg(key)?.name ?? "";
    cell.m_value.text = VQPropTbl.convertPropValueToText(key, value);
    // With a value of 100 and a gain of 30 the row reads 100 and then 130. A key that the pet
    // lacked starts from 0.
    cell.m_next.text = VQPropTbl.convertPropValueToText(key, value + gain);
    if (this._showFrontTalentID)
      ResManager.getResAndPlayGloader(
        cell.m_effect,
        "VQEffectCultivationPropUp",
        "Effect",
        () => (cell.m_effect.url = ""),
      );
  }

  /**
   * Opens the choice with the first way marked, so that a way is selected before any card is
   * tapped. A second click does nothing while the choice is open.
   */
  onClickGuangQuan(): void {
    const { ui, tree } = this;
    if (this._isClickFrontEff || !tree) return;
    const [first, second] = waysOf(tree.row);
    this._isClickFrontEff = true;
    this._selectTalentGroup = first;
    showWay(ui.m_talentView2.m_item1, first, tree.row);
    showWay(ui.m_talentView2.m_item2, second, tree.row);
    // This clears the flag again for a pet that is not at the fork, and the choice stays closed.
    this.refreshView();
    ui.m_talentView1.m_t0.stop(true);
    ui.m_talentView2.m_t0.play();
  }

  /**
   * requestWay marks the pet on PetMgr, and onTalentsChanged starts the show from that mark.
   */
  onClickStreng(): void {
    requestWay(this.petId, this._selectTalentGroup);
  }

  async playTransitionEff(): Promise<void> {
    const { ui, tree } = this;
    if (!tree) return;
    // A fresh object stands for this run. After each wait it is compared with the field: a newer
    // run or endChange has replaced it by then, and the older run stops without touching the page.
    const change = (this.change = {});
    const look = VQPetSkinTbl.getCfg(tree.talent.selectTalent);
    // The sign of the first scale is dropped below, so a mirrored [-1, 1] gives a figure of 2.2 by
    // 2.2.
    const [scaleX = 1, scaleY = 1] = look?.skinUIscale ?? [];
    ui.m_newName.text = PetMgr.getPetName(tree.row.id, DC.selfVo.userPetTaletData) ?? "";
    ui.m_newDesc.text = look?.desc ?? "";
    this.turnTo("transition");
    ui.m_t2.play();
    // The attack starts only when the figure has loaded and the effect has played to its end.
    [this.figure] = await Promise.all([
      createPetSpine(
        look?.skinID ?? 0,
        ui.m_spine2,
        Math.abs(scaleX) * FIGURE_SCALE,
        scaleY * FIGURE_SCALE,
      ),
      this.createEffSpine(tree.row.type),
    ]);
    if (this.change === change) await this.playPetATKAni();
    // The attack takes time too, so the page may have been closed or another run begun since the
    // last comparison.
    if (this.change !== change) return;
    this.endChange();
    this.refreshView();
    this.present();
  }

  /** Completes when the effect has played. */
  async createEffSpine(type: number): Promise<void> {
    // The type picks the end of the path: type 1 gives huo, type 2 bing.
    const url = `${UI_EFFECTS}petTalent/tx_zhuanzhi/tx_ZhuanZhi_${elementOf(type)}`;
    await playSk(
      0,
      await showSK(url, this.ui.m_effSpine, { ay: 0.5, scale: EFFECT_SCALE, loop: false }),
    );
  }

  /**
   * The figure is undefined when createPetSpine found no skin row.
   */
  playPetATKAni(): Promise<void> {
    return playSk("attack_1_a", this.figure);
  }

  /**
   * With nothing in `inv` there is nothing to give back, and showNodes hides the button by the
   * same test.
   */
  onClickRevert(): void {
    const { tree } = this;
    if (tree?.talent.inv.length)
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQPetTalentRevertView, {
        args: tree.pet,
        ...SCALED,
      });
  }

  /**
   * The front and the way are panels of the same build and share their handlers. The cards are
   * wired in the order of waysOf, so index 0 is the first way.
   */
  override onAwake(): void {
    const { m_talentView1, m_talentView2: choice, m_talentView3 } = this.ui;
    for (const panel of [m_talentView1, m_talentView3]) {
      panel.m_list_prop.itemRenderer = (index, cell) => this.onRenderPropList(index, cell);
      panel.m_back.onClick(this, this.onClosePanel);
      panel.m_btn_up.onClick(this, this.learn);
      panel.m_guangQuan.onClick(this, this.onClickGuangQuan);
      panel.m_btn_revert.onClick(this, this.onClickRevert);
      panel.m_btn_prop.onClick(this, () => this.openWithPet(UINameConst.PetTalentPropView));
      panel.m_btn_change.onClick(this, () => this.openWithPet(UINameConst.TalentChangeView));
    }
    [choice.m_item1, choice.m_item2].forEach((card, index) =>
      card.setClick(() => this.chooseWay(index)),
    );
    choice.m_back.onClick(this, this.onClosePanel);
    choice.m_btn_streng.onClick(this, this.onClickStreng);
  }

  override onEnable(args?: PetPageArgs): void {
    const { ui } = this;
    this._selectPetIds = [];
    this._isClickFrontEff = false;
    ui.m_bg1.url = `${GROUNDS}petTalentBg.jpg`;
    for (const panel of [ui.m_talentView1, ui.m_talentView3]) {
      panel.m_bg.url = `${GROUNDS}petTalentPreBg.png`;
      panel.m_t0.play(null, -1);
    }
    E.ins.on(EventName.VQ_PET_TALENT_DATA_REFRESH, this, this.onTalentsChanged);
    super.onEnable(args);
  }

  /**
   * A show that is still waiting finds its token gone and neither redraws nor opens a panel over
   * the next page.
   */
  override onDisable(): void {
    this.endChange();
  }

  /**
   * Talent data also changes without a change of shape; then showTransition is false and nothing
   * plays. For another pet the mark is dropped, or a later event would start the show late.
   */
  private onTalentsChanged(): void {
    const { showTransition, transitionPetId } = PetMgr.inst;
    if (!showTransition) return;
    // The player may have stepped on to another pet meanwhile.
    if (transitionPetId === this.petId) void this.playTransitionEff();
    else PetMgr.inst.showTransition = false;
  }

  /**
   * Run at the end of the show and on disabling. Without the token refresh draws again, and
   * without the mark on PetMgr the next data event starts no second show.
   */
  private endChange(): void {
    this.change = undefined;
    this.ui.m_spine2.removeChildren(true);
    this.ui.m_effSpine.removeChildren(true);
    PetMgr.inst.showTransition = false;
  }

  /**
   * The front and the way keep the stage and the usual sheet; the choice and the transition use
   * the other height. arrange comes after both values are set.
   */
  private turnTo(page: "front" | "choice" | "way" | "transition"): void {
    this.ui.m_c1.selectedPage = page;
    this.showsStage = page === "front" || page === "way";
    this.sheetHeight = this.showsStage ? SHEET_HEIGHT : CHOICE_SHEET_HEIGHT;
    this.arrange();
  }

  private showNodes(panel: NodePanel, { pet, row, talent }: Tree, isAtFork: boolean): void {
    const next = this._nextCfg;
    const reached = getReachedTalents(talent);
    // When nothing is left to learn, the last node reached is shown instead. With neither, the
    // panel keeps what it had.
    const node = next ?? reached.at(-1);
    if (!node) return;
    // Only the beads of the node's own stage are listed, not the whole group.
    const stage = VQPetTalentTbl.getCfgArrByGroup(node.talentGroup).filter(
      ({ talentStage }) => talentStage === node.talentStage,
    );
    panel.m_list_node.setData(stage, (one, bead) => {
      bead.icon = talentIcon(one);
      bead.m_isGreat.selectedIndex = one.Awakening ? 1 : 0;
      // Rows are compared by identity, so `reached` and `next` must hold the same row objects as
      // the table's group list.
      bead.m_state.selectedPage = reached.includes(one)
        ? "learned"
        : one === next
          ? "next"
          : "ahead";
      bead.setClick(() => tellOf(one));
    });
    panel.m_state.selectedPage = next ? "learning" : isAtFork ? "fork" : "top";
    panel.m_medal.icon = talentIcon(node);
    panel.m_name.text = node.talentName;
    panel.m_desc.text = node.talentDesc;

    // At the top the rows tell what the whole tree has brought.
    const [from, to] = next ? [talent, withNode(talent, next)] : [freshTalent(row), talent];
    // The old values belong to `from`, as onRenderPropList adds the gain to them. If a node lifts
    // a value from 100 to 130, the pair is 100 and 30.
    this.props = [new Map(propsWith(pet, from)), gainsBetween(pet, from, to)];
    panel.m_list_prop.numItems = this.props[1].length;
    // Cleared after the rows are filled, so that the effect of a learned node is not played again
    // at the next redraw.
    this._showFrontTalentID = 0;
    // Without a next node this text takes the place of a refusal, which both shows the hint and
    // greys the button.
    const refusal = next ? talentRefusal(next, row, DC.selfVo.cLv) : "天赋已全部领悟";
    panel.m_hint.set({ text: refusal, visible: refusal !== "" });
    panel.m_list_cost.setData(next?.cost ?? [], (pair, cell) => showCost(cell, pair, pet.id));
    panel.m_btn_up.set({ title: node.btn, grayed: refusal !== "" });
    panel.m_btn_up.m_red.improves = PetMgr.inst.checkTalentCanUp(pet);
    panel.m_btn_revert.visible = talent.inv.length > 0;
    panel.m_btn_change.visible = talent.selectTalent > 0;
  }

  /**
   * The text covers all nodes of the marked way, whichever of them the pet could learn first.
   */
  private showChoice(row: VQPetTbl): void {
    const { m_item1, m_item2, m_skills } = this.ui.m_talentView2;
    waysOf(row).forEach((group, index) =>
      markWay([m_item1, m_item2][index], group === this._selectTalentGroup),
    );
    m_skills.text = describeSkills(VQPetTalentTbl.getCfgArrByGroup(this._selectTalentGroup));
  }

  private chooseWay(index: number): void {
    const { tree } = this;
    if (!tree) return;
    this._selectTalentGroup = waysOf(tree.row)[index];
    this.showChoice(tree.row);
  }

  /**
   * The pet and node are taken at the tap. The price may be picked and the answer come much later,
   * and the request must still name what was tapped.
   */
  private learn(): void {
    const { tree, _nextCfg: node } = this;
    if (!tree || !node) return;
    const refusal = talentRefusal(node, tree.row, DC.selfVo.cLv);
    if (refusal) return FloatEffect.upItems(refusal);
    gatherCost(this, node.cost, tree.pet.id, (petIds) => {
      this._selectPetIds = petIds;
      const request = UserPetTalenUpgradeC2GS.with({
        petId: tree.pet.id,
        talentGroup: node.talentGroup,
        costPetIdArr: [...petIds],
      });
      askRecord(this, request, { answer: UserPetTalenUpgradeGS2C }, () => {
        // Forgotten before the pet is compared, so the picked ids do not linger when another pet
        // is shown.
        this._selectPetIds = [];
        // The player may have stepped on to another pet meanwhile.
        if (tree.pet.id !== this.petId) return;
        // Set before the redraw, because the rows read it to play their effect.
        this._showFrontTalentID = node.id;
        this.refresh();
        // Only a node that teaches a passive skill gets its own panel.
        if (node.skill_passive_id?.length) this.present();
      });
    });
  }

  private present(): void {
    const { pet } = this;
    if (pet) FGUIManager.ins.createOrOpenPanel2(UINameConst.VQPetTalentActiveView, { args: pet });
  }

  private openWithPet(view: UIInfo): void {
    const { pet } = this;
    if (pet) FGUIManager.ins.createOrOpenPanel2(view, { args: pet, ...SCALED });
  }
}

/**
 * A node with a passive skill opens the tip of its first one. Otherwise the name floats up with
 * the first sentence of the description: "甲。乙。" gives "甲".
 */
function tellOf(node: VQPetTalentTbl): void {
  const skillId = node.skill_passive_id?.at(0);
  if (skillId) openSkillTip(skillId, 1);
  else FloatEffect.upItems(`${node.talentName}：${node.talentDesc.split("。")[0]}`);
}
