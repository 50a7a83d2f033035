/** For tests: an editor on its wide stage, worked by pointer and keys. */
import { clock, DisplayNode, NodeEvent, stage } from "../../engine";
import { createDuiContext, type DuiContext } from "./dui";

export interface Worked<Editor> {
  editor: Editor;
  dui: DuiContext;
  /** Clicks beside the middle of a text that is drawn. */
  tap(text: string, dx?: number): void;
  /** Clicks a field, and types into it. */
  fill(text: string, dx: number, typed: string): void;
  press(key: string): void;
  /** Works on while the key is down. */
  hold(key: string, act: () => void): void;
  sees(text: string): boolean;
}

export function work<Editor>(open: (root: DisplayNode, dui: DuiContext) => Editor): Worked<Editor> {
  stage.setSize(3700, 1800);
  const root = stage.addChild(new DisplayNode());
  root.setSize(stage.width, stage.height).opaque = true; // no tap goes through to a game behind it
  const dui = createDuiContext(root);
  const editor = open(root, dui);
  const frames = (count: number) => {
    for (let frame = 0; frame < count; frame++) clock.tick();
  };
  const tap = (text: string, dx = 0) => {
    const place = dui.g.placeOf(text);
    if (!place) throw new Error(`not drawn: ${text}`);
    stage.input.move(place.x + dx, place.y);
    stage.input.tap(place.x + dx, place.y);
    frames(3);
  };
  const press = (key: string) => {
    stage.event(NodeEvent.KEY_DOWN, { key });
    frames(1);
    stage.event(NodeEvent.KEY_UP, { key });
  };
  frames(2);
  return {
    editor,
    dui,
    tap,
    fill(text, dx, typed) {
      tap(text, dx);
      dui.textInput.type(typed);
      frames(1);
      dui.textInput.submit();
      frames(2);
    },
    press,
    hold(key, act) {
      stage.event(NodeEvent.KEY_DOWN, { key });
      act();
      stage.event(NodeEvent.KEY_UP, { key });
    },
    sees: (text) => dui.g.placeOf(text) !== undefined,
  };
}
