/*
 * Draws the guild's mountain from DC and turns taps into requests or panels. Replies and events
 * call refresh, which redraws the player's sites, the mates' sites, the gate and the levels. Cells
 * are kept by guid and reused from one redraw to the next, so a site stays where it was put. A
 * search raises showEff before it asks; new sites are then created hidden, and lightNext uncovers
 * them one after another. On opening, the data at hand is drawn first and the mountain and its
 * members are asked for afterwards, while a timer renews the search count each second.
 */
import {
  type DisplayNode,
  Ease,
  NodeEvent,
  stage,
  timer,
  tweenMs,
  uiRoot,
} from "../../../../engine";
import { mineGate, otherLedges, ownLedges } from "../../../../art/scenes/places/mineLedges";
import { eCmdType } from "../../../message/commands";
import { eUnionHelp } from "../../../message/enums";
import type { OtherUnionMine, unionMine } from "../../../message/vq/unionWorks";
import { enter, motions } from "../../../res/ui/VQCommon";
import {
  DECK_HEIGHT,
  type Digger,
  MARKER,
  MOUNTAIN,
  OtherSite,
  OwnSite,
  UI_VQGuildMineContent1,
} from "../../../res/ui/VQGuildMine";
import { ask } from "../../manager/ask";
import { DataCenter, DC, GSMIns } from "../../manager/DataCenter";
import { mostSearches, nextMineSearch } from "../../manager/DataCenter/rules/charges";
import { JOINT_SITE } from "../../manager/DataCenter/rules/guildMine";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { VQGuildMineLvTbl, VQGuildMineteamlvTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { FloatEffect } from "../floatText/FloatEffect";
import { showWay } from "../kit/showWay";
import { VQGuildHelpMgr } from "../VQGuildHelp/VQGuildHelpMgr";
import { opensCard, showPlayerHead } from "../VQOtherPlayer/playerHead";
import { PetMgr } from "../VQPet/PetMgr";
import { waitsForPets } from "./calls";
import { callToJointSite, whyHoarse } from "./callToJointSite";
import { SiteOwner } from "./rules";
import { sitePicture } from "./siteLook";
import { Spots } from "./spots";

const PET_SCALE = 0.55;
/** Who has dug is paid first, and the new list of members comes once that is seen. */
const LIST_AFTER_REWARD = 2000;
/**
 * The list of heads stops at this many faces, while the label gives the full count.
 */
const MOST_HEADS = 4;
const LAMP_MS = 320;
/** So far down the mountain moves when it is twice as large: its gate keeps clear of the currencies. */
const SINKS = 120;

/**
 * The numbers are page indexes of a site cell's m_c1, so their order has to match the pages there.
 */
enum Dig {
  Found,
  Running,
  Done,
}

/** The guild's mountain: the player's sites, the gate that all dig together, and the others' sites. */
export class VQGuildMineContent1 extends FUIBase<UI_VQGuildMineContent1> {
  static override ui = UI_VQGuildMineContent1;

  /** The next of the new sites that the lamp finds, while `showEff`. */
  effIndex = 0;
  /**
   * True from the tap on search until the lamp runs out of sites or the request fails. Own sites
   * whose cells are made meanwhile start hidden.
   */
  showEff = false;

  private readonly ownSpots = new Spots(ownLedges);
  /** Those that the deck leaves in view. */
  private ledges = otherLedges;
  /**
   * Built anew by fit, since the ledges in view change with the screen.
   */
  private otherSpots = new Spots(otherLedges);
  /**
   * A Map keeps the order of insertion, and that is the order in which the lamp visits the sites.
   */
  private readonly sites = new Map<string, OwnSite>();
  private readonly others = new Map<string, OtherSite>();
  /**
   * The cfgId of the pet last drawn at the gate, 0 for none. It spares building the same pet again
   * on each refresh.
   */
  private jointPet = 0;

  override onAwake(): void {
    const { ui } = this;
    this.fit();
    stage.on(NodeEvent.UI_RESIZE, this, this.fit);
    ui.m_btn_back.onClick(this, () => this.mainCtrl?.mainView?.close());
    ui.m_btn_search.onClick(this, this.onSearch);
    ui.m_self.m_btn_info.onClick(this, () => this.onInfo(1));
    ui.m_team.m_btn_info.onClick(this, () => this.onInfo(2));
    ui.m_btn_joint.onClick(this, () => this.onSite(DC.jointSite()));
    offer(this, ui.m_btn_share, whyHoarse, callToJointSite);
    ui.m_list_head.itemRenderer = (at, cell: Digger) => {
      // The index runs over the same list whose length showJointSite measures, so numItems must
      // not exceed it.
      const { username, headIcon, sex } = DC.unionMineTeamUserList[at];
      showPlayerHead(cell.m_head, { username, headIcon, sex });
    };
  }

  override onEnable(): void {
    GSMIns.onReply(eCmdType.unionMineInfo, this, this.onMineInfo)
      .onGranted(eCmdType.unionMineSet, this, this.refresh)
      .onGranted(eCmdType.unionMineReward, this, this.refresh)
      .onGranted(eCmdType.unionMineHelp, this, this.refresh)
      .onGranted(eCmdType.unionMineInform, this, this.onInform)
      .onGranted(eCmdType.unionMineUserList, this, this.refresh);
    E.ins
      .on(EventName.VQ_GUILD_HELP_DATA_REFRESH, this, this.onHelpWanted)
      .on(EventName.VQ_GUILD_MEMBER_REFRESH, this, this.askMine) // each comes and goes with his site
      .on(EventName.VQ_GUILD_MEMBER_NICKNAME_CHANGE, this, this.askMine);
    timer.loop(1000, this, this.refreshTime);
    this.refresh();
    this.askMine();
    this.askMembers();
  }

  /** The picture covers the screen, and its ledges go with it. */
  private fit(): void {
    // The larger ratio wins, so that the picture covers both directions, and 1 keeps it from
    // shrinking. A screen 1.5 times as wide and twice as high as the picture gives 2, and centerY
    // is then (2 - 1) * 120 = 120.
    const scale = Math.max(uiRoot.width / MOUNTAIN.width, uiRoot.height / MOUNTAIN.height, 1);
    const centerY = (scale - 1) * SINKS;
    this.ui.m_map.set({ scale, centerY });
    const middle = MOUNTAIN.height / 2 - MOUNTAIN.above;
    // Turns the deck's upper edge into the picture's own units. With half a screen of 800, a deck
    // of 200, a shift of 120 and a scale of 2, it lies (800 - 200 - 120) / 2 = 240 below the
    // middle.
    const lowest = middle + (uiRoot.height / 2 - DECK_HEIGHT - centerY) / scale;
    this.ledges = otherLedges.filter(([, y]) => y < lowest);
    this.otherSpots = new Spots(this.ledges);
    // The cells stand on spots of the former Spots, so they all go and showOtherSites places them
    // afresh. On the first call there are none yet.
    dropOthers(this.others, []);
    if (this.isOpening) this.showOtherSites();
  }

  refresh(): void {
    this.showOwnSites();
    this.showOtherSites();
    this.showJointSite();
    this.showLevels();
    this.refreshTime();
  }

  /**
   * Filtered anew at each read. The joint site sits in the same list and has to be left out.
   */
  private get ownSites(): unionMine[] {
    return Object.values(DC.unionMineDataIns.unionMineList).filter(
      ({ type }) => type !== JOINT_SITE,
    );
  }

  private onSearch(): void {
    // One site left over is enough to stop the search, even if no pet was ever sent there.
    if (this.ownSites.length > 0) return FloatEffect.upItems("请领取所有矿山奖励后再寻宝");
    // Raised before the request, so that the cells made from its outcome start hidden. A failure
    // lowers it again, or sites that come later would start hidden too.
    this.showEff = true;
    this.effIndex = 0;
    ask(this, eCmdType.unionMineOpen, { onFailed: () => (this.showEff = false) });
  }

  private onMineInfo(): void {
    this.refresh();
    // The mountain is told anew for others' sites too: the lamp sets out once, when his own are found.
    if (this.showEff && this.effIndex === 0 && this.sites.size > 0) this.lightNext();
    // With no reward waiting, or no joint site to claim it with, the members are asked for at once
    // instead of after the pause.
    const [waiting] = DC.unionMineDataIns.reward;
    const joint = DC.jointSite();
    if (!waiting || !joint) return this.askMembers();
    // All that waits is claimed at once, whichever joint site it is claimed with.
    ask(this, eCmdType.unionMineReward, { strvalue: [joint.guid], alone: true });
    timer.once(LIST_AFTER_REWARD, this, this.askMembers);
  }

  /** Whoever asks has begun to dig, maybe since the mountain was opened. */
  private onHelpWanted(): void {
    this.refresh();
    const { username } = DC.selfVo;
    // A mate's request for a site that DC does not hold means that the list of mates' sites is
    // behind. The player's own requests are skipped, since his sites are not looked up there.
    const isUnknown = VQGuildHelpMgr.ins.guildHelpList.some(
      (one) =>
        one.type === eUnionHelp.mine &&
        one.username !== username &&
        !DataCenter.getOtherMineDataByGUID(one.str),
    );
    if (isUnknown) this.askMine();
  }

  /** It has the number of those at the gate, not their faces. */
  private onInform(): void {
    this.refresh();
    // With 5 diggers counted and 4 in the list, for example, the list is fetched again.
    if (DC.unionMineTeamNum !== DC.unionMineTeamUserList.length) this.askMembers();
  }

  /** It asks by itself: whoever has just lost his guild is told so already. */
  private askMine(): void {
    ask(this, eCmdType.unionMineInfo, { quiet: true });
  }

  private askMembers(): void {
    ask(this, eCmdType.unionMineUserList, { quiet: true });
  }

  private onInfo(kind: number): void {
    const { VQGuildMineTips1, VQGuildMineTips2 } = UINameConst;
    const showAni = enumWindowAniType.Scale;
    if (kind === 1) FGUIManager.ins.createOrOpenPanel2(VQGuildMineTips1, { showAni });
    else FGUIManager.ins.createOrOpenPanel2(VQGuildMineTips2, { showAni });
  }

  private onSite(site: unionMine | undefined): void {
    if (!site) return;
    const { VQGuildMineDispatchView1, VQGuildMineDispatchView2, VQGuildMineDispatchView3 } =
      UINameConst;
    const showAni = enumWindowAniType.Scale;
    // Pets at work are checked first: a joint site that already has his pets opens the status
    // panel like any other, and one without them goes on to the choice of pets.
    if (site.petList.length > 0)
      FGUIManager.ins.createOrOpenPanel2(VQGuildMineDispatchView2, {
        args: [site, SiteOwner.Self],
        showAni,
      });
    else if (site.type === JOINT_SITE)
      FGUIManager.ins.createOrOpenPanel2(VQGuildMineDispatchView3, { args: site, showAni });
    else FGUIManager.ins.createOrOpenPanel2(VQGuildMineDispatchView1, { args: site, showAni });
  }

  /**
   * The first tap on a mate's site gives help. Once the player's name is in useList, a tap opens
   * the status panel instead. Without a request or a known site nothing happens.
   */
  private onOtherSite(guid: string): void {
    const request = VQGuildHelpMgr.ins.getOneByStr(guid, eUnionHelp.mine);
    const site = DataCenter.getOtherMineDataByGUID(guid);
    if (!request || !site) return;
    if (!request.useList.includes(DC.selfVo.username))
      return VQGuildHelpMgr.ins.help([request.guid]);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildMineDispatchView2, {
      args: [site, SiteOwner.Other],
      showAni: enumWindowAniType.Scale,
    });
  }

  private showOwnSites(): void {
    const { ownSites, sites, ui } = this;
    const guids = ownSites.map(({ guid }) => guid);
    this.ownSpots.keep(guids);
    // Sites that are gone lose their cells first. Those that remain keep cell and place, and the
    // loop builds what is missing.
    dropOthers(sites, guids);
    for (const site of ownSites) {
      let cell = sites.get(site.guid);
      if (!cell) {
        sites.set(site.guid, (cell = OwnSite.create()));
        const { x, y } = this.ownSpots.spotOf(site.guid);
        cell.setXY(x, y);
        cell.m_img.url = sitePicture(site);
        // Looked up by guid at the tap, because the cell can outlive the site object it was made
        // from.
        cell.setClick(() => this.onSite(DataCenter.getMineDataByGUID(site.guid) ?? undefined));
        // The lamp has yet to find it.
        cell.visible = !this.showEff;
        ui.m_sites.addChild(cell);
      }
      this.showOwnSite(cell, site);
    }
  }

  private showOwnSite(cell: OwnSite, { petList, time }: unionMine): void {
    const isDone = time <= ServerTime.serverTime;
    // A site without pets is Found whatever the clock says. With pets and a time of 100, it is
    // Running up to server time 99 and Done from 100 on.
    const state = petList.length === 0 ? Dig.Found : isDone ? Dig.Done : Dig.Running;
    // The end of the countdown redraws the page, which moves the cell from Running to Done without
    // word from the server.
    cell.m_lab_time.until(time, { onEnd: () => this.refresh() });
    // Leaving here on an unchanged state keeps the pet from being built again at each refresh. Of
    // a team, the first pet is the one drawn.
    if (cell.m_c1.selectedIndex === state) return;
    cell.m_c1.selectedIndex = state;
    const [pet] = petList;
    if (pet) showDigger(pet.cfgId, cell.m_pos);
  }

  /** Those who want help come first. */
  private showOtherSites(): void {
    const { others, ui } = this;
    const requestFor = ({ guid }: OtherUnionMine) =>
      VQGuildHelpMgr.ins.getOneByStr(guid, eUnionHelp.mine);
    // The key is 0 for a site with a request and 1 without, so A without and B and C with one come
    // out as B, C, A; the sort is stable within each group. toSorted leaves DC's own list in its
    // order, and the cut leaves no site without a ledge.
    const shown = DC.otherUnionMineList
      .toSorted((a, b) => Number(!requestFor(a)) - Number(!requestFor(b)))
      .slice(0, this.ledges.length);
    const guids = shown.map(({ guid }) => guid);
    this.otherSpots.keep(guids);
    dropOthers(others, guids);
    for (const site of shown) {
      let cell = others.get(site.guid);
      if (!cell) {
        others.set(site.guid, (cell = OtherSite.create()));
        const { x, y } = this.otherSpots.spotOf(site.guid);
        cell.setXY(x, y);
        cell.m_img.url = sitePicture(site);
        cell.setClick(() => this.onOtherSite(site.guid));
        ui.m_others.addChild(cell);
      }
      // Set on old cells as well, since a mate's name or face can change while his site stays.
      cell.m_head.setOtherHead(site.headIcon, 0, 0, 0, site.sex);
      cell.m_lab_name.text = site.nickname;
      const helpers = requestFor(site)?.useList;
      // While he wants help, a tap anywhere gives it.
      opensCard(cell.m_head, helpers ? undefined : site.username);
      // Page 0 is a site without a request, 1 one that wants help, 2 one that the player has
      // helped already.
      cell.m_c1.selectedIndex = !helpers ? 0 : helpers.includes(DC.selfVo.username) ? 2 : 1;
    }
  }

  private showJointSite(): void {
    const { ui } = this;
    const joint = DC.jointSite();
    const { m_btn_joint: gate } = ui;
    const { unionMineTeamNum: count, unionMineTeamUserList: diggers } = DC;
    gate.m_title.text = "合挖";
    // 0 covers both cases: no joint site, and one where he has no pets.
    const cfgId = joint?.petList[0]?.cfgId ?? 0;
    gate.m_check.visible = cfgId > 0;
    gate.m_red.visible = joint !== undefined && waitsForPets(joint);
    if (cfgId !== this.jointPet) {
      this.jointPet = cfgId;
      gate.m_pos.visible = cfgId > 0;
      if (cfgId > 0) showDigger(cfgId, gate.m_pos);
    }
    // Six diggers give 4 faces and two give 2, so the renderer does not read past the list.
    ui.m_list_head.numItems = Math.min(diggers.length, MOST_HEADS);
    ui.m_lab_num.title = `${count}人合挖  第${DataCenter.getMineTeamLv()}档`;
    ui.m_joint_time.until(joint?.time ?? 0, {
      // The reply to this runs onMineInfo, which claims what the finished site has paid.
      onEnd: () => this.askMine(),
    });
  }

  private showLevels(): void {
    const { m_self, m_team } = this.ui;
    m_self.m_title.text = `矿工 ${DC.unionMineSelfLv}级`;
    showWay(m_self.m_bar, DC.unionMineSelfExp, VQGuildMineLvTbl.getCfg(DC.unionMineSelfLv)?.exp);
    m_team.m_title.text = `矿山 ${DC.unionMineTeamLv}级`;
    showWay(
      m_team.m_bar,
      DC.unionMineTeamExp,
      VQGuildMineteamlvTbl.getCfg(DC.unionMineTeamLv)?.exp,
    );
  }

  private refreshTime(): void {
    const { m_lab_count, m_lab_time, m_btn_search } = this.ui;
    const { mineNum } = DataCenter;
    const most = mostSearches(DC.unionMineSelfLv);
    const now = ServerTime.serverTime;
    m_lab_count.text = `寻宝 ${mineNum}/${most}次`;
    // A search needs one in store and no own site left, the same bar that onSearch sets.
    const canSearch = mineNum > 0 && this.ownSites.length === 0;
    m_btn_search.grayed = !canSearch;
    m_btn_search.m_red.visible = canSearch;
    // nextMineSearch gives a moment, not a duration, so now is taken off. At 3 of 3 the text is
    // blank; at 2 of 3 it counts down to the next one.
    m_lab_time.text =
      mineNum >= most
        ? ""
        : `${DateUtil.getHMS_countdown(nextMineSearch(DC.unionMineDataIns, now) - now)}后恢复1次`;
  }

  /** The lamp comes from the gate and goes from one new site to the next. */
  private lightNext(): void {
    const { m_lamp } = this.ui;
    const site = [...this.sites.values()][this.effIndex];
    // Past the last site the run ends and the lamp goes out. effIndex keeps its value until the
    // next search sets it to 0.
    if (!site) {
      this.showEff = m_lamp.visible = false;
      return;
    }
    if (this.effIndex === 0)
      m_lamp.set({ visible: true, offsetX: 0, offsetY: mineGate[1] - m_lamp.y });
    // Brings the lamp's centre onto the marker's, counted from the lamp's own place. A site at 300
    // with a marker 100 wide and a lamp at 200 that is 60 wide give 300 + 50 - 200 - 30 = 120.
    const offsetX = site.x + MARKER.width / 2 - m_lamp.x - m_lamp.width / 2;
    const offsetY = site.y + MARKER.height / 2 - m_lamp.y - m_lamp.height / 2;
    // Raised before the tween starts: a reply that comes in mid-flight then finds it above 0 and
    // does not send the lamp out a second time.
    this.effIndex++;
    tweenMs.to(m_lamp, { offsetX, offsetY }, LAMP_MS, {
      ease: Ease.cubicOut,
      onComplete: () => {
        // The page can be closed while the lamp is on its way, and its nodes must not be touched
        // then.
        if (this.destroyed) return;
        site.visible = true;
        enter([site], motions.reward);
        this.lightNext();
      },
    });
  }
}

/** Only the player's own pets are seen at work. */
function showDigger(cfgId: number, holder: DisplayNode): void {
  void PetMgr.createPetSpine(cfgId, holder, PET_SCALE, false, null, DC.selfVo.userPetTaletData);
}

function dropOthers(cells: Map<string, OwnSite | OtherSite>, guids: readonly string[]): void {
  for (const [guid, cell] of cells) {
    if (guids.includes(guid)) continue;
    // A Map allows the current key to be deleted during its own iteration. An empty list of guids,
    // as fit passes it, clears every cell.
    cells.delete(guid);
    cell.dispose();
  }
}
