/*
 * Runs the guild's yard: a scene the player walks through with the joystick, with buttons to the
 * guild's other windows. The joystick calls walk, which moves the player's figure over standable
 * ground and then scrolls the ground after him. Other members' figures live in a map by username,
 * which redraw brings in line with the member list and which online and quit events change in
 * between. A tap on the scene is matched against the figures' feet to find who was meant.
 */
import { chance, clock } from "../../../../../../engine/core";
import {
  type DisplayNode,
  NodeEvent,
  type Pointer,
  type PointLike,
  type Skeleton,
  stage,
  uiRoot,
} from "../../../../../../engine";
import { VQModuleEm } from "../../../../../message/enums";
import { UI_VQGuildMapView } from "../../../../../res/ui/VQGuild";
import { DC } from "../../../../manager/DataCenter";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { enumWindowAniType, FGUIManager, offer, UINameConst } from "../../../../manager/FGUI";
import { VQGuildWorldCaveSettingTbl } from "../../../../tbl";
import { PlusUtils } from "../../../../utils/PlusUtils";
import { Utils } from "../../../../utils/Utils";
import { showMonsterBySkin } from "../../../../utils/VQViewUtils";
import { FakeJoyStickMgr } from "../../../fakeWorld/mgr/FakeJoyStickMgr";
import { VQCurrencyBar } from "../../../VQMain/VQCurrencyBar";
import { OtherPlayerMgr } from "../../../VQOtherPlayer/OtherPlayerMgr";
import { VQReddotConst } from "../../../VQReddot/VQReddotConst";
import { VQReddotManager } from "../../../VQReddot/VQReddotManager";
import { whyNotEnter } from "../../../VQGuildWorld/mayEnter";
import { openGifts, openGuildShop } from "../../entrances";
import { VQGuildMgr } from "../../VQGuildMgr";
import { closeWithoutGuild } from "../closeWithoutGuild";
import { openWindow } from "../settings";
import { GuildMapFigure } from "./GuildMapFigure";
import { isClear, scrolledTo, standable } from "./ground";
import { BarPage } from "../../../VQMain/BarPage";

/** Units a second, with the stick fully out. */
const SPEED = 430;
/**
 * Measured from the foot: half the width to either side, and the full height upwards.
 */
const HIT_BOX = { width: 70, height: 194 };
/** More figures would cost more than they show. */
const MOST_MEMBERS = 18;
/** To find a place where he hides nobody. */
const MOST_TRIES = 40;
/** The row of `VQSkin` of him who keeps the pot warm. */
const COOK = 300003;
const CHAT_GUILD_TAB = 3;
const openDonation = openWindow(UINameConst.VQGuildDonateView);

/** The guild's yard: the player walks in it, and the members who are online stand about. */
export class VQGuildMapView extends BarPage<UI_VQGuildMapView> {
  static override ui = UI_VQGuildMapView;
  override blockOther = true;

  protected override readonly follows = [
    EventName.VQ_GUILD_INFO_CHANGE,
    EventName.VQ_GUILD_MEMBER_REFRESH,
    EventName.VQ_NICKNAME_OR_HEADICON_CHANGED,
  ];
  /**
   * Holds the other members alone. The player's own figure is kept apart, so it neither counts
   * towards MOST_MEMBERS nor answers a tap.
   */
  private readonly members = new Map<string, GuildMapFigure>();
  private own!: GuildMapFigure;

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_hall.onClick(this, openWindow(UINameConst.VQGuildHallView));
    ui.m_btn_shop.onClick(this, openGuildShop);
    const { VQGuildWorldCaveView: cave } = UINameConst;
    // Read once, before the callback below changes the title; read there, the level would be added
    // again and again.
    const caveName = ui.m_btn_cave.title;
    offer(
      this,
      ui.m_btn_cave,
      () => whyNotEnter(cave.uiName),
      openWindow(cave),
      (reason) => {
        const { level_limit } = VQGuildWorldCaveSettingTbl;
        ui.m_btn_cave.title = reason ? `${caveName}·${level_limit}级` : caveName;
      },
    );
    ui.m_btn_donate.onClick(this, openDonation);
    ui.m_btn_gifts.onClick(this, openGifts);
    ui.m_btn_help.onClick(this, openWindow(UINameConst.VQGuildHelpMainView));
    ui.m_btn_tasks.onClick(this, openWindow(UINameConst.VQGuildTaskMainView));
    ui.m_btn_mastery.onClick(this, openWindow(UINameConst.VQGuildMasterView));
    ui.m_btn_guild.onClick(this, () =>
      E.ins.event(EventName.VQ_OPEN_OR_CLOSE_GUILD_NEW_MAIN_VIEW, [true]),
    );
    ui.m_btn_sign.onClick(this, openWindow(UINameConst.VQGuildSignInView));
    ui.m_btn_box.onClick(this, openWindow(UINameConst.VQOpenTreasureBoxView));
    ui.m_btn_chat.onClick(this, () =>
      E.ins.event(EventName.VQ_OPEN_OR_CLOSE_CHAT_VIEW, [true, CHAT_GUILD_TAB, 0]),
    );
    ui.m_btn_close.onClick(this, this.onClosePanel);
    ui.m_heroes.onClick(this, this.onTapHeroes);
    const dots = VQReddotManager.ins;
    dots.bindReddot(ui.m_btn_hall.m_red, VQReddotConst.guildHall);
    dots.bindReddot(ui.m_btn_shop.m_red, VQReddotConst.guildShop);
    dots.bindReddot(ui.m_btn_guild.m_red, VQReddotConst.guildPage);
    dots.bindReddot(ui.m_btn_sign.m_red, VQReddotConst.guildSignIn);
    dots.bindReddot(ui.m_btn_box.m_red, VQReddotConst.guildBox);
    dots.bindReddot(ui.m_btn_cave.m_red, VQReddotConst.guildCave);
    dots.bindReddot(ui.m_btn_donate.m_red, VQReddotConst.guildDonate);
    dots.bindReddot(ui.m_btn_gifts.m_red, VQReddotConst.guildGift);
    dots.bindReddot(ui.m_btn_help.m_red, VQReddotConst.guildHelp);
    dots.bindReddot(ui.m_btn_tasks.m_red, VQReddotConst.guildTask);
    dots.bindReddot(ui.m_btn_mastery.m_red, VQReddotConst.guildMaster);
    VQCurrencyBar.fill(ui.m_top, VQModuleEm.VQGuildMain);

    this.own = new GuildMapFigure();
    ui.m_heroes.addChild(this.own.box);
    this.own.moveTo(ui.m_birth);
    // Members may stand before him or behind him.
    ui.m_heroes.addChild(ui.m_cook);
    // The same rule as in GuildMapFigure.moveTo: the foot's y gives the depth, so a figure further
    // down is drawn in front of the cook.
    ui.m_cook.zOrder = ui.m_cook.y;
    ui.m_cook.m_name.text = "老秦";
    void this.createBuildSpine(COOK, ui.m_cook.box_roleSpine, 0.7);
    E.ins
      .on(EventName.VQ_GUILD_MEMBER_ONLINE, this, this.onMemberOnline)
      .on(EventName.VQ_QUIT_GUILD, this, this.removeMember);
  }

  override onEnable(): void {
    closeWithoutGuild(this);
    FakeJoyStickMgr.init(this.ui.m_joystick);
    // The callbacks sit on a shared manager, so each opening points them at this view again after
    // init.
    FakeJoyStickMgr.outMoveCB = (angle, x, y) => this.walk(angle, x, y);
    FakeJoyStickMgr.outStopCB = () => this.own.stop();
    stage.on(NodeEvent.UI_RESIZE, this, this.follow);
    this.redraw();
    // Comes last, when the figure has its place, so that the ground is scrolled to him before he
    // first moves.
    this.follow();
  }

  protected override redraw(): void {
    const { guildAllMemberInfo, selfGuildInfo } = VQGuildMgr.ins;
    this.ui.m_name.title = selfGuildInfo?.fName ?? "";
    this.own.show(DC.selfVo, DC.selfVo.nickname, DC.selfVo.curTitle);
    const here = (guildAllMemberInfo ?? []).flatMap((one) => (one.online ? one.username : []));
    // The keys are copied because removeMember deletes from the map during the loop. Those who
    // left go first: with 18 figures, one gone and one come, the newcomer would otherwise find the
    // yard full.
    for (const username of [...this.members.keys()])
      if (!here.includes(username)) this.removeMember(username);
    // Those who already stand here go through as well; for them it renews name, title and outfit
    // and leaves the place alone.
    for (const username of here) this.onMemberOnline(username, 1);
  }

  override onDisable(): void {
    FakeJoyStickMgr.clear();
    // Without this a figure that was running when the view closed would still be running at the
    // next opening.
    this.own.stop();
  }

  override onDestroy(): void {
    this.members.clear();
  }

  /** Those whose figures cover the point of the ground. */
  getMembersByPos(x: number, y: number): string[] {
    // The point must be in the coordinates of m_heroes, where the boxes stand. Several names can
    // come back, since figures may overlap.
    return [...this.members]
      .filter(([, { box }]) => covers(box, x, y))
      .map(([username]) => username);
  }

  createBuildSpine(skinId: number, parent: DisplayNode, scale = 1): Promise<Skeleton | undefined> {
    return showMonsterBySkin(skinId, parent, scale);
  }

  private onMemberOnline(username: string, online: number): void {
    // Any value other than 1 counts as gone.
    if (online !== 1) return this.removeMember(username);
    const member = VQGuildMgr.ins.getGuildMemberData(username);
    const isOwn = username === DC.selfVo.username;
    // A member not yet in the list is passed over; the next member refresh brings him in through
    // redraw.
    if (!member || isOwn) return;
    const standing = this.members.get(username);
    // The limit holds for newcomers alone, so a full yard still updates the figures that stand in
    // it.
    if (!standing && this.members.size >= MOST_MEMBERS) return;
    const figure = standing ?? new GuildMapFigure();
    figure.show(member, member.nickname, member.curTitle);
    if (standing) return;
    this.ui.m_heroes.addChild(figure.box);
    // The spot is sought before the figure enters the map; otherwise its own starting position
    // would count as one of the others.
    figure.moveTo(this.freeSpot());
    this.members.set(username, figure);
  }

  /** Anywhere in the yard, where there is room. */
  private freeSpot(): PointLike {
    const { m_rect: area, m_birth, m_cook } = this.ui;
    // The place where the player first appears is kept free, not the one where he stands now.
    const others = [m_birth, m_cook, ...Array.from(this.members.values(), ({ box }) => box)];
    for (let tries = 1; ; tries++) {
      const x = area.x + chance.random() * area.width;
      // Moved to standable ground before the test, so isClear judges the place where the figure
      // will really stand.
      const spot = standable(x, area.y + chance.random() * area.height);
      // The last try is taken even if it is crowded, which ends the loop: after 39 refusals the
      // 40th spot is used as it is.
      if (tries === MOST_TRIES || isClear(spot, others)) return spot;
    }
  }

  private removeMember(username: string): void {
    // A name without a figure passes through without effect, so a quit and an offline event for
    // the same member may both arrive.
    this.members.get(username)?.box.dispose();
    this.members.delete(username);
  }

  /** In the middle of the stick the angle is no number. */
  private walk(angle: number, shareX: number, shareY: number): void {
    if (Number.isNaN(angle)) return this.own.stop();
    const { box } = this.own;
    // The way for this frame, from milliseconds: at a delta of 20 it is 430 * 20 / 1000 = 8.6
    // units, which the stick's shares then scale on each axis.
    const length = (SPEED * clock.delta) / 1000;
    this.own.run(Utils.getDirByAngle(angle));
    // Standable pushes a step into a building or over the edge back to allowed ground, so he
    // slides along it and does not stop dead.
    this.own.moveTo(standable(box.x + shareX * length, box.y + shareY * length));
    this.follow();
  }

  /** The player stays in the middle until the ground ends. */
  private follow(): void {
    const { m_ground: ground } = this.ui;
    const { x, y } = this.own.box;
    const { width, height } = uiRoot;
    // The ground moves against the player. On a screen 750 wide, x = 1000 asks for 375 - 1000 =
    // -625; x = 200 asks for 175, which scrolledTo holds at 0 so that no gap opens on the left.
    const spot = scrolledTo(width / 2 - x, height / 2 - y, ground, uiRoot, PlusUtils.offy());
    ground.setXY(spot.x, spot.y);
  }

  private onTapHeroes({ stageX, stageY }: Pointer): void {
    // The tap comes in stage coordinates, but the feet are measured within m_heroes, which scrolls
    // with the ground.
    const { x, y } = this.ui.m_heroes.globalToLocal(stageX, stageY);
    const names = this.getMembersByPos(x, y);
    // Members come before the cook: one under the finger opens his details, several open a list to
    // choose from, and the cook gets the tap when no member is hit.
    if (names.length === 1) return OtherPlayerMgr.ins.getOtherInfo(names[0]);
    if (names.length > 1)
      FGUIManager.ins.createOrOpenPanel2(UINameConst.MemberNameListView, {
        args: names,
        showAni: enumWindowAniType.Scale,
      });
    else if (covers(this.ui.m_cook, x, y)) openDonation();
  }
}

/** Whether the figure that stands there covers the point. */
function covers(foot: PointLike, x: number, y: number): boolean {
  // y grows downwards, so dy is the height above the foot. With the foot at (500, 800), a tap at
  // (530, 700) gives 30 and 100 and hits; one at (530, 810) gives dy = -10 and misses.
  const [dx, dy] = [Math.abs(x - foot.x), foot.y - y];
  return dx <= HIT_BOX.width / 2 && dy >= 0 && dy <= HIT_BOX.height;
}
