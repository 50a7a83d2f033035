// @ownModules: it counts what lives, and other files leave theirs behind.
import { expect, test } from "vitest";
import { component, liveCounts, shape, Skeleton, type UI } from "../../../../engine";
import { freshStart } from "../../../../testing/bench";
import { E } from "../E";
import { EventName } from "../EventName";
import { FUIBase } from ".";
import { views } from "./UIInfo";
import { awakenViewAhead, dropViewAhead, loadView, makeForRehearsal } from "./viewClasses";

const UI_Scene = component("Test", "Scene", { m_ground: shape("#fff") });

test("two openings awaken one view, and nothing stays of it, nor of a rehearsal that fails", async () => {
  const { errors } = freshStart();
  const log: string[] = [];
  class Scene extends FUIBase<UI<typeof UI_Scene>> {
    static override ui = {
      create: () => {
        log.push("made");
        return UI_Scene.create();
      },
    };
    override onAwake(): void {
      log.push("awake");
      E.ins.on(EventName.UPDATE_BAG, this, this.refresh);
    }
    override stepsAhead(): (() => void)[] {
      return [() => this.refresh()];
    }
    refresh(): void {
      throw new Error("no bag yet");
    }
  }
  // Has no `stepsAhead`, so a rehearsal must not construct it: the skeleton in its field would
  // stay among the live counts.
  class Figure extends FUIBase {
    static override ui = UI_Scene;
    readonly figure = new Skeleton("figure");
  }
  const { Heavy, Plain } = views({
    Heavy: { view: async () => Scene },
    Plain: { view: async () => Figure },
  });
  for (const view of [Heavy, Plain]) await new Promise((resolve) => loadView(view, resolve));
  const before = liveCounts();

  // The step throws, so the test waits for both to settle, whichever way they end. The second
  // takes the view that the first has noted, which gives one `made` and one `awake`.
  await Promise.allSettled([awakenViewAhead(Heavy), awakenViewAhead(Heavy)]);
  // Emptied as it is read, so that the lines checked below come from the rehearsals alone.
  expect(log.splice(0)).toEqual(["made", "awake"]);
  dropViewAhead(Heavy);
  makeForRehearsal(Heavy).dispose();
  makeForRehearsal(Plain).dispose();
  // Heavy's rehearsal makes and awakens a view of its own; Plain's makes a bare component and logs
  // nothing.
  expect([liveCounts(), log]).toEqual([before, ["made", "awake"]]);
  expect(errors.splice(0).join()).toContain("no bag yet");
});
