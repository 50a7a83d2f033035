/*
 * Lets the player pick a team of pets for a guild mine site and send it. Opening the panel chooses
 * a first team, and each later change goes through redraw, which reads the site and the pets again
 * before drawing. Sending records the pets in a shared map until the answer or a failure, so they
 * count as busy at other sites meanwhile. That map is kept apart from the panel, because the
 * answer may come when the panel is closed or shows another site.
 */
import { timer } from "../../../../engine";
import { eCmdType, toJson } from "../../../message/commands";
import { GuildMineNeed } from "../../../message/enums";
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import type { unionMine } from "../../../message/vq/unionWorks";
import type { Requirement, UI_VQGuildMineDispatchView1 } from "../../../res/ui/VQGuildMine";
import { ask } from "../../manager/ask";
import { DataCenter, DC, GSMIns } from "../../manager/DataCenter";
import { JOINT_SITE } from "../../manager/DataCenter/rules/guildMine";
import { enumWindowAniType, FGUIManager, FUIBase, offer, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { VQGuildMineTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { showQualitySign } from "../../utils/VQViewUtils/qualitySign";
import { FloatEffect } from "../floatText/FloatEffect";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { ScienceEffect } from "../VQGuildTechnology/rules";
import { VQGuildScienceMgr } from "../VQGuildTechnology/VQGuildScienceMgr";
import { PetMgr } from "../VQPet/PetMgr";
import type { VQPetIcon } from "../VQPet/VQPetIcon";
import { digSeconds, shownReward, SiteOwner } from "./rules";
import { countMeeting, type MineRequirement, requirementsOf, whyNotSend } from "./rules/needs";
import { smallestTeam } from "./rules/team";
import { siteName, sitePicture } from "./siteLook";

/**
 * Cells in one row of the pet bag.
 */
const COLUMNS = 5;
/** Empty frames fill the paper. */
const LEAST_ROWS = 5;

/** By site, the pets that he has just sent there, until the server has answered. */
class SentPets extends Map<string, number[]> {}

/** Chooses the pets that dig a site, beginning with the weakest who can. */
export abstract class SiteDispatch<UI extends UI_VQGuildMineDispatchView1> extends FUIBase<UI> {
  /**
   * `declare` gives the type without creating a field, so no initialiser here can overwrite a
   * value set earlier.
   */
  declare data: unionMine;
  cfg: VQGuildMineTbl | undefined = undefined;
  requireList: MineRequirement[] = [];
  /** The strongest first. */
  allPetList: DeputyGS2C[] = [];
  /** Those that dig elsewhere, or are on their way there. */
  invaildPetIdList: number[] = [];
  /** In the order of choice. */
  selectPetList: DeputyGS2C[] = [];

  override onAwake(): void {
    const { ui } = this;
    ui.m_list_require.itemRenderer = (at, cell: Requirement) => this.renderNeed(at, cell);
    // Slots beyond the chosen pets get undefined.
    ui.m_list_slot.itemRenderer = (at, cell) => cell.m_pet.setData(this.selectPetList[at]);
    ui.m_list_slot.onClickItem(this, (_, at) => this.onPet(this.selectPetList[at]));
    ui.m_list_bag.itemRenderer = (at, cell) => this.renderPet(at, cell);
    ui.m_list_bag.onClickItem(this, (_, at) => this.onPet(this.allPetList[at]));
    // The reason is worked out from the current team and site at each call, as both are replaced
    // while the panel is open.
    offer(this, ui.m_btn_sure, () => whyNotSend(this.selectPetList, this.data), this.onSure);
  }

  override onEnable(site: unionMine): void {
    closeWithoutGuild(this);
    // The first message touches only the reward, which depends on the number of teams; the second
    // may change the site or the pets and needs a full redraw.
    GSMIns.onGranted(eCmdType.unionMineInform, this, this.showReward).onGranted(
      eCmdType.unionMineInfo,
      this,
      this.redraw,
    );
    // The joint site's remaining time shrinks each second.
    timer.loop(1000, this, this.showTime);
    this.showSite(site);
  }

  private showSite(site: unionMine): void {
    const { ui } = this;
    this.data = site;
    this.cfg = VQGuildMineTbl.getCfg(site.id);
    this.requireList = requirementsOf(site);
    // Needs this.data to be set already, because pets on their way to this very site are treated
    // differently.
    this.takeStock();
    const free = this.allPetList.filter(({ id }) => !this.invaildPetIdList.includes(id));
    // The list runs from strongest to weakest, so it is reversed to offer the weakest first.
    // toReversed makes a copy and leaves the bag's order alone.
    this.selectPetList = smallestTeam(free.toReversed(), site);
    ui.m_img.url = sitePicture(site);
    ui.m_title.text = siteName(site);
    this.showTime();
    this.redraw();
  }

  /** The joint site is being dug already, and nobody's science hurries it. */
  private showTime(): void {
    const { id, type, time } = this.data;
    const seconds =
      type === JOINT_SITE
        ? Math.max(0, time - ServerTime.serverTime)
        : digSeconds(id, VQGuildScienceMgr.ins.getEffect(ScienceEffect.MineTime));
    this.ui.m_lab_time.text = `要挖 ${DateUtil.getHMS_countdown(seconds)}`;
  }

  /** The chosen ones stay chosen. */
  protected override redraw(): void {
    const site = DataCenter.getMineDataByGUID(this.data.guid);
    // The next joint site has begun meanwhile.
    const next = !site && this.data.type === JOINT_SITE ? DC.jointSite() : undefined;
    // showSite ends with a redraw of its own, so this one stops.
    if (next) return this.showSite(next);
    // Dug out, or his pets are there: the answer was lost with the line.
    if (!site || site.petList.length > 0) return this.close();
    this.data = site;
    this.takeStock();
    // Swaps each chosen pet for its current object and keeps the order of choice. A pet that is no
    // longer in the list yields an empty array, which flatMap drops. It relies on the fresh list
    // from takeStock.
    this.selectPetList = this.selectPetList.flatMap(
      ({ id }) => this.allPetList.find((pet) => pet.id === id) ?? [],
    );
    this.refresh();
  }

  private takeStock(): void {
    const digging = Object.values(DC.unionMineDataIns.unionMineList).flatMap(({ petList }) =>
      petList.map(({ id }) => id),
    );
    // Pets sent to this site are left out, so only those bound for other sites are added here.
    const sent = [...single(SentPets)].flatMap(([guid, ids]) =>
      guid === this.data.guid ? [] : ids,
    );
    this.invaildPetIdList = [...digging, ...sent];
    // toSorted leaves the list from PetMgr in its own order.
    this.allPetList = PetMgr.getAllPets().toSorted(
      (a, b) => DC.getDeputyPower(b, true) - DC.getDeputyPower(a, true),
    );
  }

  /** He will be one more. */
  private showReward(): void {
    this.ui.m_list_reward.show(shownReward(this.data, DC.unionMineTeamNum + 1));
  }

  private refresh(): void {
    const { ui } = this;
    this.showReward();
    // Twelve pets would fill three rows but get the least five, so 25 cells; 31 pets need seven
    // rows, so 35 cells. Cells past the last pet hold undefined.
    const rows = Math.max(Math.ceil(this.allPetList.length / COLUMNS), LEAST_ROWS);
    ui.m_list_require.numItems = this.requireList.length;
    // Every place in the team has a slot, filled or not.
    ui.m_list_slot.numItems = this.cfg?.petnum ?? 0;
    ui.m_list_bag.setData(
      Array.from({ length: rows * COLUMNS }, (_, at) => this.allPetList.at(at)),
    );
  }

  private renderNeed(at: number, cell: Requirement): void {
    const need = this.requireList[at];
    const [kind, value, count] = need;
    const current = countMeeting(need, this.selectPetList);
    const { PetType, PetQuality } = GuildMineNeed;
    cell.m_quality.visible = kind === PetQuality;
    if (kind === PetQuality) showQualitySign(cell.m_quality, value);
    cell.m_icon.icon = kind === PetType ? `ui://VQCommon/pettype_${value}` : "";
    cell.m_icon.visible = kind === PetType;
    // A pet type shows its name, a quality its sign with "and above", and the remaining case is
    // read as a least level.
    cell.m_title.text =
      kind === PetType
        ? PetMgr.getPetTypeCN2(value)
        : kind === PetQuality
          ? "以上"
          : `${value}级以上`;
    cell.m_lab_num.text = `${current}/${count}`;
    cell.m_c1.selectedIndex = current >= count ? 1 : 0;
  }

  private renderPet(at: number, cell: VQPetIcon): void {
    const pet = this.allPetList.at(at);
    // Busy pets carry the same mark as the chosen ones, though they are not in selectPetList and
    // can't be tapped out of the team.
    const isChosen =
      pet !== undefined &&
      (this.invaildPetIdList.includes(pet.id) ||
        this.selectPetList.some(({ id, cfgId }) => cfgId && id === pet.id));
    cell.setData(pet, isChosen);
    cell.setPetUsed(isChosen, "派");
    if (!pet) cell.m_cell.m_state.selectedPage = "empty";
  }

  /**
   * Slots and bag share this handler: a tap on a chosen pet removes it, and a tap on another adds
   * it while there is room. With three places and three chosen, a fourth is turned down with a
   * message.
   */
  private onPet(pet: DeputyGS2C | undefined): void {
    if (!pet) return;
    if (this.invaildPetIdList.includes(pet.id)) return FloatEffect.upItems("该灵兽已上阵");
    const at = this.selectPetList.findIndex(({ id }) => id === pet.id);
    if (at >= 0) this.selectPetList.splice(at, 1);
    else if (this.selectPetList.length < (this.cfg?.petnum ?? 0)) this.selectPetList.push(pet);
    else FloatEffect.upItems("已经选够了");
    this.redraw();
  }

  private onSure(): void {
    // Ids and guid are taken now, since the panel may hold another team or site when the answer
    // comes.
    const ids = this.selectPetList.map(({ id }) => id);
    const { guid } = this.data;
    const sent = single(SentPets);
    const onAnswered = () => {
      // The pets are released from the map first, even if the panel is gone and the rest is
      // skipped.
      sent.delete(guid);
      FloatEffect.upItems("派遣成功");
      // He may be at another site by now.
      const isHere = !this.destroyed && FGUIManager.ins.getActivePanel(this.ui.name) === this;
      if (!isHere || this.data.guid !== guid) return;
      this.close();
      // Looked up again after the close, because the site may no longer be there; then no second
      // panel opens.
      const site = DataCenter.getMineDataByGUID(guid);
      if (site)
        FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildMineDispatchView2, {
          args: [site, SiteOwner.Self],
          showAni: enumWindowAniType.Scale,
        });
    };
    // The shared map is passed as the owner instead of this panel, which may be destroyed before
    // the reply.
    const hasSent = ask(
      sent,
      eCmdType.unionMineSet,
      { strvalue: [guid, toJson(ids)], about: guid, onFailed: () => sent.delete(guid) },
      onAnswered,
    );
    // Marked only if the request went out; otherwise no answer would come to free the pets.
    if (hasSent) sent.set(guid, ids);
  }
}
