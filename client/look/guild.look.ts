/*
 * Opens the guild's views through showing, which waits for the guild, opens a view with its
 * arguments, waits until it is active and runs an optional last step. Arguments are given as
 * functions, because many of them read members that are known only once the game runs. lead
 * changes the shared VQGuildMgr instance, so it is called within those functions, before the view
 * is created.
 */
import { stage, tap, tapText } from "../../engine";
import { eUnionJob } from "../message/enums";
import { E } from "../src/manager/E";
import { EventName } from "../src/manager/EventName";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import type { UIInfo } from "../src/manager/FGUI/UIInfo";
import { VQGuildMgr } from "../src/module/VQGuild/VQGuildMgr";
import { ServerTime } from "../src/utils/ServerTime";
import { film, type GameOptions, inGame, play, until } from "./scene";

const OLD = { cLv: 12, shipGrade: 40 };
const MEMBER = { ...OLD, inGuild: true };

const showing = (
  view: UIInfo,
  args?: () => unknown,
  options: GameOptions = MEMBER,
  then = async () => {},
) =>
  inGame(async () => {
    // Passes at once for options without inGuild, such as OLD. Otherwise the guild has to be there
    // first, since args and then may read it.
    await until(() => VQGuildMgr.ins.inGuild || !options.inGuild);
    // args runs here, after the wait and before the view opens, so the changes lead makes are in
    // place when the view reads them.
    FGUIManager.ins.createOrOpenPanel2(view, { args: args?.() });
    await until(() => FGUIManager.ins.getActivePanel(view.uiName));
    await play(900);
    await then();
  }, options);

/** As the leader of his guild, with people at the door. */
const lead = () => {
  const { ins } = VQGuildMgr;
  const [first, second] = ins.guildAllMemberInfo ?? [];
  if (ins.selfUserData) ins.selfUserData.position = eUnionJob.president;
  // Two members double as applicants, dated 400 before the server's time. If the member list is
  // missing, spreading undefined adds nothing and the entries hold only a time.
  ins.applyList = [first, second].map((one) => ({ ...one, time: ServerTime.serverTime - 400 }));
  E.ins.event(EventName.VQ_GUILD_APPLY_LIST_REFRESH);
};

const views = UINameConst;
export const VQGuildListView = showing(views.VQGuildListView, undefined, OLD);
export const VQCreateGuildView = showing(views.VQCreateGuildView, undefined, OLD);
export const VQGuildLogoView = showing(views.VQGuildLogoView, () => 30_005, OLD);
export const VQGuildPreviewView = showing(views.VQGuildPreviewView, () => "2_4", OLD);
export const VQGuildNewMainView = showing(views.VQGuildNewMainView);
/**
 * The same view as above; its argument chooses what it shows: 0 here, 1 for the members, 2 for the
 * settings.
 */
export const VQGuildNewInfoView = showing(views.VQGuildNewMainView, () => 0);
export const VQGuildMemberView = showing(views.VQGuildNewMainView, () => 1);
/** What their leader may do with a member. */
export const guildMemberMenu = showing(
  views.VQGuildNewMainView,
  () => (lead(), 1),
  MEMBER,
  async () => tapText("副团长"),
);
export const VQGuildSettingView = showing(views.VQGuildNewMainView, () => (lead(), 2));
export const VQGuildSignInView = showing(views.VQGuildSignInView, undefined, MEMBER, async () => {
  const { ui } = await until(() => FGUIManager.ins.getActivePanel(views.VQGuildSignInView.uiName));
  tap(ui.m_btn_free);
  await until(() => FGUIManager.ins.getActivePanel(views.VQGetRewardView.uiName));
  await play(1500);
  // Closed before filming, so that the sign-in page beneath is what the pictures show.
  FGUIManager.ins.closePanel(views.VQGetRewardView.uiName);
  await film(8, 90);
});
/**
 * lead stands in the place of the arguments for its effect alone; it returns nothing, so the view
 * gets undefined.
 */
export const VQGuildHallView = showing(views.VQGuildHallView, lead, MEMBER, async () => {
  await play(800);
  tapText("管理");
  await play(500);
});
export const VQGuildMasterImpeachView = showing(views.VQGuildMasterImpeachView);
export const VQGuildPermissionListView = showing(views.VQGuildPermissionListView);
export const VQGuildApplyListView = showing(views.VQGuildApplyListView, lead);
export const VQGuildNoticeView = showing(views.VQGuildNoticeView);
export const VQGuildConditionView = showing(views.VQGuildConditionView);
export const VQGuildIdentityView = showing(views.VQGuildIdentityView);
export const VQGuildLogView = showing(views.VQGuildLogView);
export const VQGuildRankMainView = showing(views.VQGuildRankMainView);
export const VQGuildSameNameView = showing(views.VQGuildSameNameView);
export const VQGuildBearNameView = showing(views.VQGuildBearNameView);
const mates = () => (VQGuildMgr.ins.guildAllMemberInfo ?? []).map(({ username }) => username);
/**
 * The fourth member's name, or undefined if there are fewer.
 */
export const VQGuildPositionView = showing(views.VQGuildPositionView, () => mates()[3]);
export const MemberNameListView = showing(views.MemberNameListView, () => mates().slice(0, 3));

/** The yard, with the evening's company. */
export const VQGuildMapView = showing(views.VQGuildMapView, undefined, MEMBER, async () => {
  const { ui } = await until(() => FGUIManager.ins.getActivePanel(views.VQGuildMapView.uiName));
  // Up to nine members come online, one event each.
  for (const name of mates().slice(0, 9)) E.ins.event(EventName.VQ_GUILD_MEMBER_ONLINE, [name, 1]);
  await play(900);
  const { x, y, width } = ui.m_joystick.localToGlobalRect();
  // Right of the joystick's middle and near its top: for a width of 200 the press is 160 across
  // and 50 down. It is not released, so the stick is still held during the filming.
  stage.input.press(x + width * 0.8, y + width * 0.25);
  await film(8, 180);
});

/** The guild's chat of who has none. */
export const guildless = inGame(async () => {
  E.ins.event(EventName.VQ_OPEN_OR_CLOSE_CHAT_VIEW, [true, 3, 0]);
  await play(1200);
}, OLD);
