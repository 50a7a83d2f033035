import { expect, test } from "vitest";
import { canTap, tap, uiRoot } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { connectRival } from "../../../../testing/commands";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import type { TeamInviteBtn } from "../../../res/ui/VQTeamBtn";
import { eCmdType } from "../../../message/commands";
import { eTeambattleType, UILayerType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { enumBlackboard } from "../../manager/DataCenter/enumBlackboard";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";

const SETUP = { cLv: 12, shipGrade: 40 };
const button = () =>
  uiRoot.children.find(({ zOrder }) => zOrder === UILayerType.Hourse) as TeamInviteBtn | undefined;

test("letters float above the screens, but neither over a guide nor over their own list", async () => {
  const { server, player } = await startOnMainScreen(SETUP);
  const guide = (runs: boolean) => DC.setCommonState(enumBlackboard.GuideState, runs, "test");
  guide(true);
  const leader = connectRival(server, { account: "柳青", ...SETUP });
  leader.ask(eCmdType.teamCreate, [eTeambattleType.lingjing, 1, 1]);
  leader.ask(eCmdType.teamInvite, [eTeambattleType.lingjing, 1, 1], [player.username]);
  await until(() => VQTeamCtrl.data.invitationLetter.size === 1);
  await play(300);
  expect(button()?.visible ?? false).toBe(false);

  guide(false);
  const floating = await until(() => button()?.visible && button());
  expect((floating as TeamInviteBtn).m_red.count).toBe(1);
  tap(floating as TeamInviteBtn);
  const list = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQTeamInviteListView.uiName),
  );
  await play(300);
  expect(canTap(floating as TeamInviteBtn)).toBe(false);
  (list as { close(): void }).close();
  await until(() => button()?.visible);
});
