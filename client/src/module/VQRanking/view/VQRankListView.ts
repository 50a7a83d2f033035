/*
 * Shows one ranking at a time, with tabs to change it. `showType` clears the view and asks for
 * rows; players come back through `onRankData` and `render`, guilds through `onGuilds`, which
 * draws them straight from the event. Both ways use the same list and the same three figures, so
 * each has to undo what the other left. Replies that come late or belong to another ranking are
 * told by `type` and dropped. The looks of the first three need a further request after the rows
 * are in.
 */
import type { Plain } from "../../../../message/commands";
import { eRankType } from "../../../../message/enums";
import { GetOtherDataC2GS, GetOtherDataGS2C } from "../../../../message/game/OtherDataGS2C";
import type { OneRankInfo } from "../../../../message/game/OneRankInfo";
import { RankDataGS2C } from "../../../../message/game/RankMsg";
import type { cUnionRankData } from "../../../../message/vq/unionData";
import { logo } from "../../../../res/ui/VQGuild/parts";
import { type RankTab, UI_VQRankListView } from "../../../../res/ui/VQRanking";
import { askRecord } from "../../../manager/ask";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { VQRankTbl } from "../../../tbl";
import { VQListAni } from "../../../tools/VQListAni";
import { StringUtils } from "../../../utils/StringUtils";
import { showPlayer } from "../../../utils/VQViewUtils";
import { VQGuildMgr } from "../../VQGuild/VQGuildMgr";
import { showLogo } from "../../VQGuild/view/showLogo";
import { VQCurrencyBar } from "../../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../../VQReddot/VQReddotConst";
import { VQReddotManager } from "../../VQReddot/VQReddotManager";
import { rewardBands } from "../rules/rewardBands";
import { VQRankCtrl } from "../VQRankCtrl";
import { VQRankItem } from "./VQRankItem";

/**
 * For a ranking whose row in the sheet gives no count, or that has no row.
 */
const MOST_ROWS = 100;
/**
 * By place, one for each of the three figures; the first stands largest.
 */
const FIGURE_SCALES = [0.95, 0.82, 0.82];
const BANNER = 200;
/** From the ground of the figures to its foot. */
const BANNER_LIFT = 30;

/** One ranking: the first three on their steps, and everybody below. */
export class VQRankListView extends FUIBase<UI_VQRankListView> {
  static override ui = UI_VQRankListView;
  override blockOther = true;

  /** It may move him up, in most rankings. */
  protected override readonly follows = [EventName.VQ_COMBAT_POWER_CHANGED];

  type: eRankType | undefined = undefined;
  /**
   * A copy of the last reply for `type`; undefined while its rows are awaited, and for guilds, who
   * do not come this way.
   */
  msg: RankDataGS2C | undefined = undefined;
  _userArr: OneRankInfo[] = [];

  /**
   * The tabs are drawn in this order, so the index of a tab is the index in here.
   */
  private readonly rankings = VQRankTbl.getAllCfg().filter(({ show }) => show > 0);
  private listAni: VQListAni | undefined;

  private get roles() {
    const { ui } = this;
    return [ui.m_role0, ui.m_role1, ui.m_role2];
  }

  override onAwake(): void {
    const { ui } = this;
    VQCurrencyBar.fill(ui.m_top, this.module);
    this.listAni = new VQListAni(ui.m_ranks.m_list);
    this.listAni.onAwake();
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_reward.onClick(this, () => {
      if (this.type !== undefined) E.ins.event(EventName.VQ_OPEN_RANK_REWARD_VIEW, [this.type]);
    });
    ui.m_tabs.onClickItem(this, (_, index) => this.showType(this.rankings[index].id));
    // `_userArr` is read at the tap, so the handlers are set once and follow the ranking shown.
    // While guilds are shown it is empty and a tap does nothing.
    this.roles.forEach((role, place) =>
      role.setClick(() => this._userArr[place] && VQRankItem.onClick(this._userArr[place])),
    );
  }

  override onEnable(type: eRankType = this.rankings[0].id): void {
    // The listeners come before `showType`, which asks for rows at once.
    E.ins
      .on(EventName.VQ_RANK_DATA_CHANGE, this, this.onRankData)
      .on(EventName.VQ_RANK_DATA_CHANGE_GUILD, this, this.onGuilds)
      .on(EventName.VQ_RANK_REWARD_DATA_CHANGE, this, this.refreshReward);
    this.showType(type);
  }

  /**
   * Asks again without clearing anything, so the old rows stay until the new ones arrive.
   */
  protected override redraw(): void {
    this.refreshReward();
    this.askForRows();
  }

  override onDestroy(): void {
    this.listAni?.onDestroy();
  }

  protected showType(type: eRankType): void {
    const at = this.rankings.findIndex(({ id }) => id === type);
    const { m_tabs } = this.ui;
    m_tabs.visible = at >= 0;
    m_tabs.setData(this.rankings, (row, tab) => this.renderTab(row, tab, row.id === type));
    // -1 for a ranking that has no tab: none is selected and the tabs are hidden.
    m_tabs.selectedIndex = at;
    // With its neighbours: the edge at which the list goes on would fade its name.
    if (at >= 0) for (const near of [at + 1, at - 1]) m_tabs.scrollToView(near);
    const row = VQRankTbl.getCfg(type);
    this.ui.m_pageTitle.text = row?.name ?? "排行";
    this.ui.m_ranks.m_scoreTitle.text = row?.valDesc ?? "";
    // The ranking already shown is only drawn again; without a reply so far it is asked for once
    // more.
    if (type === this.type && this.msg) return this.render();
    this.type = type;
    // Emptied and drawn before the request, or the old rows would stand under the new title until
    // the answer.
    this.msg = undefined;
    this._userArr = [];
    this.render();
    this.askForRows();
  }

  private askForRows(): void {
    const { type } = this;
    if (type === undefined) return;
    // For guilds the controller passes this on to the guild manager, and the answer comes to
    // `onGuilds`.
    VQRankCtrl.RankDataC2GS([type, 1, VQRankTbl.getCfg(type)?.count ?? MOST_ROWS]);
  }

  private renderTab({ id, name, showTabIcon }: VQRankTbl, tab: RankTab, isShown: boolean): void {
    tab.m_title.text = name;
    tab.m_icon.icon = `ui://VQRanking/${showTabIcon}${isShown ? "" : "_n"}`;
    VQReddotManager.ins.bindReddot(tab.m_red, VQReddotConst[`${VQReddotConst.rank}${id}`]);
  }

  private onRankData(reply: RankDataGS2C): void {
    // Only each fifth number is a type; a count or score between them may happen to equal it.
    const at = reply.rankIdArr.findIndex((id, index) => index % 5 === 0 && id === this.type);
    // A look at the first places brings one row each, which is not this list.
    if (at < 0 || reply.rankIdArr.length > 5) return;
    // The reply is cleared after the event, while `render` needs the rows again later.
    this.msg = new RankDataGS2C().copydata(reply);
    this.render();
    this.listAni?.onEnable(this.type);
  }

  private render(): void {
    const { ui, type, msg } = this;
    if (type === undefined) return;
    // Without a reply an empty one stands in, which clears list and figures by the usual way.
    const ranking = (msg ?? new RankDataGS2C()).getRanking(type);
    this._userArr = ranking.rows;
    ui.m_ranks.m_nameTitle.text = type === eRankType.SLGPowerRank ? "探宝团" : "玩家";
    ui.m_ranks.showRanking(ranking, Number, {
      onTap: VQRankItem.onClick,
      each: VQRankItem.fillMedal,
    });
    VQRankItem.fillMedal(DC.selfVo, ui.m_ranks.m_own);
    this.refreshReward();
    this.showFirstThree();
  }

  private onGuilds(guilds: readonly Plain<cUnionRankData>[], ownPlace: number): void {
    if (this.type !== eRankType.SLGPowerRank) return;
    const lineOf = ({ fName, fFlagStr, fLv, count, score }: Plain<cUnionRankData>) => ({
      name: fName,
      icon: VQGuildMgr.ins.getLogo(Number(fFlagStr)),
      detail: `${fLv}级 · ${count}人`,
      score,
    });
    // `at(-1)` is the last guild and not none, so `ownPlace` has to be tested as well before `own`
    // is used.
    const own = guilds.at(ownPlace);
    this.ui.m_ranks.show(
      guilds,
      (guild, place) => ({ ...lineOf(guild), isOwn: place === ownPlace }),
      {
        own: ownPlace >= 0 && own ? { ...lineOf(own), rank: ownPlace + 1 } : false,
        // A player's row may have been here before.
        each: (_, cell) => (cell.m_medal.visible = false),
      },
    );
    // `render` has filled this medal from the player's own data, and a guild's line has none.
    this.ui.m_ranks.m_own.m_medal.visible = false;
    this.listAni?.onEnable(this.type);
    this.roles.forEach((role, place) => {
      const guild = guilds.at(place);
      // Marks the figure with the guild's name, so that `showFirstThree` sees a change when
      // players return and removes the banner.
      role.data = guild?.fName;
      role.m_pos.removeChildren(true);
      role.m_name.visible = role.m_value.visible = guild !== undefined;
      if (!guild) return;
      role.m_name.title = guild.fName;
      role.m_value.text = StringUtils.convertNum(guild.score);
      const banner = role.m_pos.addChild(logo(BANNER).create());
      const { width, height } = role.m_pos;
      // Centred, with its foot 30 above the ground's lower edge: in a space of 300 by 400 it
      // stands at x 50, y 170.
      banner.set({ x: (width - BANNER) / 2, y: height - BANNER - BANNER_LIFT });
      showLogo(banner, guild.fFlagStr);
    });
  }

  private refreshReward(): void {
    const { type, ui } = this;
    if (type === undefined) return;
    const hasRewards = Boolean(VQRankTbl.getCfg(type)?.show) || rewardBands(type).length > 0;
    // The guilds' ranking gets no button, even though it may be shown in the hall.
    ui.m_btn_reward.visible = hasRewards && type !== eRankType.SLGPowerRank;
    ui.m_btn_reward.m_red.visible = VQRankCtrl.canGetRank(type);
  }

  /** The rows tell no looks: those are asked for. */
  private showFirstThree(): void {
    const first = this._userArr.slice(0, this.roles.length);
    this.roles.forEach((role, place) => {
      const player = first[place];
      // Who stands there already stays while his looks are asked for.
      const figure = `${player?.username}`;
      // A place left empty reads "undefined" here, which differs from the name before it, so the
      // old figure goes.
      if (role.data !== figure) role.m_pos.removeChildren(true);
      role.data = figure;
      role.m_name.visible = role.m_value.visible = Boolean(player);
      role.m_name.title = player?.nickname ?? "";
      role.m_value.text = player ? StringUtils.convertNum(player.value1) : "";
    });
    // With nobody there nothing is asked, and `when` can count on a first name.
    if (first.length === 0) return;
    // Kept for the answer, as another tab may be chosen in the meantime.
    const { type } = this;
    const usernameArr = first.map(({ username }) => username);
    const request = GetOtherDataC2GS.with({ usernameArr, z7z8Str: "" });
    // Matched by the number of players and the first name, since other views may ask for players'
    // data too.
    const when = ({ otherDataArr }: GetOtherDataGS2C) =>
      otherDataArr.length === usernameArr.length && otherDataArr[0].username === usernameArr[0];
    askRecord(this, request, { answer: GetOtherDataGS2C, when, parallel: true }, (reply) => {
      if (type !== this.type) return;
      reply.otherDataArr.forEach((player, place) => {
        // Drawn from a copy, as the drawing is not waited for and may outlast the reply.
        void showPlayer(this.roles[place].m_pos, player.copyOne(), FIGURE_SCALES[place]);
      });
    });
  }
}
