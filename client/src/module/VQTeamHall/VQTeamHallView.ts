/*
 * Adds tickets, the token that doubles rewards, and the list of prizes to the common hall.
 * showFight stores the room's type, land and fight type, and the getter row looks up the dungeon's
 * table entry from these three, so tickets, token and rewards all depend on showFight having run
 * first. refreshRewards turns the prizes into flagged entries, which the list's renderer then
 * reads by index. Using a token only sends a request; the new share appears when the server's
 * event reaches onDoubleUsed.
 */
import { eTeambattleType } from "../../../message/enums";
import { UI_VQTeamHallView } from "../../../res/ui/VQTeamHall";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { ResManager } from "../../manager/ResManager";
import { SoundUtils } from "../../manager/SoundUtils";
import { type ItemKey, VQTeamTreasureSetTbl, VQTeamTreasureTbl } from "../../tbl";
import { FloatEffect } from "../floatText/FloatEffect";
import type { VQItem } from "../item/VQItem";
import { askToConfirm } from "../Tips/askToConfirm";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { markOdds } from "../VQTeam/markOdds";
import { ownCard } from "../VQTeam/ownCard";
import { prizesOfGrade } from "../VQTeamFight/rules";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import { showHallOf } from "./showHallOf";
import { TeamHall } from "./TeamHall";

/** -1 an ordinary reward, 0 the token's share, 1 another extra one. */
type KillReward = [item: ItemKey, count: number, flag: number, rate?: number];
/**
 * Both extra kinds are 0 or more, so the renderer can tell them from the usual ones by the sign
 * alone.
 */
const [USUAL, TOKEN, EXTRA] = [-1, 0, 1];

/** The hall of a dungeon's room. */
export class VQTeamHallView extends TeamHall<UI_VQTeamHallView> {
  static override ui = UI_VQTeamHallView;

  /** The token has just been used: its share comes in. */
  doubleAdd = false;
  private kind = eTeambattleType.lingjing;
  private _mainland = 0;
  private _fightType = 0;
  private rewards: KillReward[] = [];

  /** Gates and the forbidden land have neither tickets nor tokens. */
  private get row(): VQTeamTreasureTbl | undefined {
    const cfg = VQTeamCtrl.getTeamCfg(this.kind, this._mainland, this._fightType);
    // Other kinds of room have entries of another class; for them row is undefined, and the ticket
    // and token code falls silent.
    return cfg instanceof VQTeamTreasureTbl ? cfg : undefined;
  }

  override onAwake(): void {
    super.onAwake();
    const { m_list_kill, m_btn_double, m_btn_buy } = this.ui;
    m_list_kill.itemRenderer = (index, cell) => this.onKillRewardListItemRender(index, cell);
    m_btn_double.onClick(this, this.onDoubleClick);
    m_btn_buy.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamTicketBuyView),
    );
  }

  override onEnable(): void {
    // This already runs the overridden refresh below, so everything is drawn once before the
    // hall's own events are added.
    super.onEnable();
    E.ins
      .on(EventName.VQ_TEAM_FIRST_REWARD_STATE_CHANGED, this, this.refreshRewards)
      .on(EventName.VQ_TEAM_HALL_DOUBLE_USED, this, this.onDoubleUsed)
      .on(EventName.VQ_TEAM_DOUBLE_NUM_CHANGED, this, this.refreshDouble)
      .on(EventName.VQ_TEAM_TICKETS_NUM_CHANGED, this, this.onRefreshTicket);
  }

  override refresh(): void {
    // Has to come first: it may call showFight, which changes the row that the next three read.
    super.refresh();
    this.refreshRewards();
    this.refreshDouble();
    this.onRefreshTicket();
  }

  onRefreshTicket(): void {
    const { joinCount_max, buy_ticket } = VQTeamTreasureSetTbl.getCfg(1)!;
    if (!this.row) return;
    const have = VQTeamCtrl.getTicketsRealNum();
    const bought = VQTeamCtrl.getTicketRealBuyNum();
    this.ui.m_cost.setVars({ have, max: joinCount_max });
    // Page 0 means that nothing is left today: no ticket in hand and each purchase used. With two
    // entries in buy_ticket and no ticket, one purchase made still gives page 1, two give page 0.
    this.ui.m_hasTimes.selectedIndex = have === 0 && bought >= buy_ticket.length ? 0 : 1;
  }

  onKillRewardListItemRender(index: number, cell: VQItem): void {
    const [item, count, flag, rate] = this.rewards[index];
    cell.showCountMin = 2;
    cell.showTips = true;
    cell.setData(item, count);
    markOdds(cell, rate);
    cell.m_state.selectedPage = this.ui.m_isPaid.selectedIndex === 1 ? "claimed" : "normal";
    if (flag >= 0) ResManager.getFguiRes(cell.m_extra, "VQCommon", "zi_extra");
    else if (cell.ifMade("m_extra")) cell.m_extra.icon = "";
    // doubleAdd is true only during the refresh in onDoubleUsed, so later redraws do not make the
    // token's share shine again.
    if (this.doubleAdd && flag === TOKEN) cell.m_shine.play();
  }

  rewardFlash(): void {
    for (const cell of this.ui.m_list_kill.cells) cell.m_shine.play();
  }

  onShowDoubleTip(): void {
    const token = this.row?.double_cost?.[0];
    if (token) FGUITipsManager.ins.showVQTips(token[0]);
  }

  onDoubleEnough(confirmHandler: () => void): void {
    const token = this.row?.double_cost?.[0];
    const count = this.heldInBag();
    // The count is taken when the button is pressed; with none in the bag a floating message takes
    // the place of the question.
    if (!token || count < 1) return void FloatEffect.upItems("缺少风水罗盘");
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamConfirmView, {
      args: [
        "是否使用背包中的风水罗盘?",
        "背包中存在可使用的风水罗盘：",
        Number(token[0]),
        count,
        confirmHandler,
      ],
    });
  }

  /** One of the team's tokens serves all; without any, one of the bag does. */
  onDoubleClick(): void {
    const { data } = VQTeamCtrl;
    const room = data.getRoom();
    if (!room) return;
    if (room.doubleUser) return this.onShowDoubleTip();
    // The room's id is taken now, so an answer given later still names the room for which the
    // question was asked.
    const use = () => VQTeamCtrl.rTeamDouble(room.GUID);
    // A mate may be faster.
    const holds = () => {
      // Reads the room anew: the question stands only while the player is in the same room and
      // nobody has used a token there.
      const now = data.getRoom();
      return now?.GUID === room.GUID && !now.doubleUser;
    };
    if (data.doubleNum > 0) askToConfirm("用一个风水罗盘，全队领奖时都多一份？", use, { holds });
    else this.onDoubleEnough(use);
  }

  onDoubleUsed(): void {
    // A mate's token may arrive while the player is still being asked about his own; the question
    // is then pointless.
    FGUIManager.ins.closePanel(UINameConst.VQTeamConfirmView.uiName);
    this.doubleAdd = true;
    this.refresh();
    this.rewardFlash();
    // The flag is taken back at once, so the cells have to be drawn within the refresh above to
    // see it.
    this.doubleAdd = false;
  }

  protected override showFight(): void {
    const room = VQTeamCtrl.data.getRoom();
    const cfg = VQTeamCtrl.getCurrTeamCfg();
    if (!room || !cfg) return;
    this.kind = room.type;
    // These have to be stored before row is read below, or the getter would look up the entry of
    // the former fight.
    [this._mainland, this._fightType] = [room.mainland, room.fightType];
    const { ui, row } = this;
    // The entry's own room picture goes first, then the dungeon's menu icon; with neither, an
    // empty name is passed on.
    const picture = "readyroom_bg" in cfg ? cfg.readyroom_bg : row?.menu_icon;
    showHallOf(ui, cfg.name, picture ?? "");
    this.group.refreshMonEleColor(cfg.monster_sign);
    const isDungeon = room.type === eTeambattleType.lingjing;
    ui.m_tickets.visible = isDungeon;
    // The token button needs a dungeon whose entry names a token as its cost.
    ui.m_btn_double.visible = isDungeon && Boolean(row?.double_cost?.length);
    if (cfg.fight_bgm) SoundUtils.ins.enter(this, cfg.fight_bgm);
  }

  /** In the realm what the best grade pays, and what the team's luck adds. */
  private refreshRewards(): void {
    const room = VQTeamCtrl.data.getRoom();
    if (!room) return;
    const row = room.type === eTeambattleType.lingjing ? this.row : undefined;
    const { prizes, isPaid } = row
      ? {
          prizes: prizesOfGrade(row, row.reward_rate.length, VQTeamCtrl.hasLuck(room)),
          isPaid: false,
        }
      : ownCard(room);
    const flagged = (
      rewards: readonly [ItemKey, count: number, rate?: number][] | null | undefined,
      flag: number,
    ) => (rewards ?? []).map(([item, count, rate]): KillReward => [item, count, flag, rate]);
    // The extras stand before the usual prizes. With the token used for one item, no family bonus
    // and two prizes, the flags are 0, -1, -1.
    this.rewards = [
      ...flagged(room.doubleUser ? row?.show_double : [], TOKEN),
      ...flagged(VQTeamCtrl.hasBuffSameFamily(room.GUID) ? row?.show_group_member : [], EXTRA),
      ...flagged(prizes, USUAL),
    ];
    // Set before the list is filled, because the renderer reads it to choose between claimed and
    // normal.
    this.ui.m_isPaid.selectedIndex = Number(isPaid);
    this.ui.m_list_kill.numItems = this.rewards.length;
  }

  /** Compasses that he owns beside the daily ones. */
  private heldInBag(): number {
    const token = this.row?.double_cost?.[0];
    // DC counts by item id, the first part of the cost; a fight without a token counts as none
    // held.
    return token ? DC.getItemCostNum(token[0]) : 0;
  }

  private refreshDouble(): void {
    const { doubleNum } = VQTeamCtrl.data;
    const isUsed = Boolean(VQTeamCtrl.data.getRoom()?.doubleUser);
    // One daily compass and two in the bag show as ×3. The red dot looks at the daily ones alone,
    // so two in the bag and no daily one show ×2 without it.
    const held = doubleNum + this.heldInBag();
    this.ui.m_btn_double.title = isUsed ? "已用罗盘" : `罗盘×${held}`;
    this.ui.m_btn_double.m_red.visible = !isUsed && doubleNum > 0;
  }
}
