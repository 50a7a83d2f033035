/*
 * Takes a challenge team's leader from sign-up to the formation and checks what the server makes
 * of his drags and taps there. Each step waits until myTeam shows its result before the next
 * begins, so their order matters: the hero has to stand in row 2 before the column exchange can
 * pick him up there.
 */
import { expect, test } from "vitest";
import { drag, tap } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock } from "../../../../testing/server";
import { opened, tapThrough } from "../../../../testing/walking";
import { eTeamChallengeStatus } from "../../../message/enums";
import { TEAM_SLOT_HERO } from "../../../message/vq/teamData";
import { UINameConst } from "../../manager/FGUI";
import { SECONDS_PER_WEEK } from "../../utils/calendar";
import { VQCSTeamCCtrl } from "../VQTeamChallenge/ctrl/VQCSTeamCCtrl";
import { seasonBegin, stagesFrom } from "../VQTeamChallenge/rules/season";

test("the leader of a challenge team moves his fighters, takes another pet, and exchanges columns", async () => {
  const { server, network } = await startOnMainScreen({ cLv: 15 });
  const { start } = stagesFrom(seasonBegin(server.now))[eTeamChallengeStatus.SignUp - 1];
  // If this week's sign-up has already begun, the clock goes on to next week's instead, in both
  // cases 600 seconds past its start.
  await moveClock(
    server,
    (start > server.now ? start : start + SECONDS_PER_WEEK) + 600 - server.now,
  );
  await tapThrough("玩法", "组队", "跨服组队挑战", "报名", "建队报名", "找队友");
  const finder = await opened(UINameConst.VQCSTeamFindMateView);
  for (const row of [0, 1]) tap((await until(() => finder.ui.m_list.cellAt(row))).m_btn_invite);
  await moveClock(server, 30);
  await until(() => VQCSTeamCCtrl.myTeam?.teamMembers.length === 2);
  await tapThrough("布阵");
  const { form } = await opened(UINameConst.VQCSTeamCFormEditView);
  const own = () => VQCSTeamCCtrl.myTeam!.teamLeader;
  // A drag is given as a distance, so it is measured from the middle of the figure to the origin
  // of the target platform, both in global coordinates.
  const carry = (from: number, to: number) => {
    const end = form.getTbl(to).localToGlobal(0, 0);
    const { m_spine } = form.getTbl(from);
    const middle = m_spine.localToGlobal(m_spine.width / 2, m_spine.height / 2);
    drag(m_spine, end.x - middle.x, end.y - middle.y);
  };
  const heroAt = own().pos.indexOf(TEAM_SLOT_HERO);
  const [middlePet, lastPet] = own().pet;
  // While the network is held, the hero's new row is not confirmed, so the second drag can start
  // from the same platform as the first.
  network.isHeld = true;
  carry(form.getTblIdx(0, heroAt), form.getTblIdx(0, 2));
  // On the screen he still stands there.
  await play(400);
  carry(form.getTblIdx(0, heroAt), form.getTblIdx(0, 1));
  network.isHeld = false;
  await until(() => own().pos[2] === TEAM_SLOT_HERO);
  await play();
  expect(own().pet).toEqual([lastPet, middlePet]);

  const { pet } = own();
  tap(form.getTbl(form.getTblIdx(0, 0)).m_spine);
  await tapThrough("选择");
  await until(() => own().pet.join() !== pet.join());

  const [first, second, third] = VQCSTeamCCtrl.myTeam!.pos;
  // The leader's hero goes from group 0 to group 1, so the first two entries of pos trade places
  // and the third stays.
  carry(form.getTblIdx(0, 2), form.getTblIdx(1, 0));
  await until(() => VQCSTeamCCtrl.myTeam!.pos[0] === second);
  expect(VQCSTeamCCtrl.myTeam!.pos).toEqual([second, first, third]);
  expect(form.myGroupIdx).toBe(1);
});
