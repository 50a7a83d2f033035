// @ownModules: the page is a sham, and its field is made only once.
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import { clock } from "../core";
import { stage } from "../display/stage";
import { startHeadless } from "../headless";
import { device, pretendDevice } from "../host/device";
import { uiRoot } from "../ui";
import { input, TextEvent, type UIInput } from ".";

/** What a browser's field keeps, and tells of. */
class Field extends EventTarget {
  value = "";
  selectionEnd = 0;
  readonly style = {};
  /**
   * `make` assigns these two, and the tests call them directly: `dispatchEvent` reaches only the
   * composition listeners.
   */
  declare oninput: (event: Partial<InputEvent>) => void;
  declare onkeydown: (event: Partial<KeyboardEvent>) => void;
  focus(): void {}
  blur(): void {}
  select(): void {}
  remove(): void {}
  setAttribute(): void {}
  setSelectionRange(): void {}

  /** In letters that are no word yet. */
  spell(letters: string): void {
    this.dispatchEvent(new Event("compositionstart"));
    this.value += letters;
    this.oninput({ isComposing: true });
  }

  choose(word: string, letters: string): void {
    // The value must change first, for `endWord` reads it while the event is being dispatched.
    this.value = this.value.replace(letters, word);
    this.dispatchEvent(new Event("compositionend"));
  }
}

/**
 * `inputElement` keeps its element by tag and sets the handlers only when it makes one, so a new
 * field for each test would stay without them.
 */
const field = new Field();
let typed: UIInput;

beforeEach(() => {
  startHeadless();
  vi.stubGlobal("HTMLInputElement", Field);
  vi.stubGlobal("document", { createElement: () => field, body: { append() {} } });
  onTestFinished(() => void vi.unstubAllGlobals());
  typed = uiRoot.addChild(input({ width: 300, height: 96 }).create());
  typed.focus();
});

// The spelling began after "你好", so clearing the text leaves the field alone. At the end "你好我"
// still starts with "你好" and the owner's text is empty, so `endWord` cuts off both old letters and
// types "我".
test("a word is told of when it is chosen, and begins the next line if the one before it has gone out", () => {
  field.value = "你好";
  field.oninput({ isComposing: false });
  field.spell("wo");
  expect(typed.text).toBe("你好");
  typed.text = "";
  expect(field.value).toBe("你好wo");
  field.choose("我", "wo");
  expect([typed.text, field.value]).toEqual(["我", "我"]);
});

// Chrome's word arrives through `compositionend` alone. Safari's second input has already typed
// it, so the end types the same text again, which must not count as a change. Without
// `isComposing`, a spelling that has begun counts as still going on.
test.each([
  { browser: "Chrome", told: [{ isComposing: true }] },
  { browser: "Safari", told: [{ isComposing: true }, { isComposing: false }] },
  { browser: "an old Safari", told: [{}, {}] },
])("in $browser a chosen word stands there once", ({ told }) => {
  const heard = vi.fn();
  typed.text = "你好";
  typed.onChanged(null, heard);
  field.dispatchEvent(new Event("compositionstart"));
  for (const [at, event] of told.entries()) {
    field.value = ["你好wo", "你好我"][at];
    field.oninput(event);
  }
  field.value = "你好我";
  field.dispatchEvent(new Event("compositionend"));
  expect([typed.text, heard.mock.calls.length]).toEqual(["你好我", 1]);
});

test("a word that is being spelt takes the place of a text proposed meanwhile, and counts when he leaves the field", () => {
  field.value = "aman";
  field.oninput({ isComposing: true }); // taken up again: no start is told
  // The field ignores this text, and "aman" does not continue it, so `endWord` types the whole
  // value on blur.
  typed.text = "柳小溪";
  typed.blur();
  expect(typed.text).toBe("aman");
});

test("the key that chooses a word sends no line, but a phone's send key does, with the word that it still holds", () => {
  const sent = vi.fn();
  typed.on(TextEvent.SUBMIT, null, ({ text }: UIInput) => sent(text));
  const press = (event: Partial<KeyboardEvent>) =>
    field.onkeydown({ key: "Enter", stopPropagation() {}, ...event });
  field.spell("ok");
  press({ isComposing: true, keyCode: 229 });
  // Only key code 229 holds Enter back; `isComposing` has no say in it.
  press({ isComposing: false, keyCode: 229 });
  expect(sent).not.toHaveBeenCalled();
  press({ isComposing: true, keyCode: 13 });
  expect(sent.mock.calls).toEqual([["ok"]]);
});

test("a soft keyboard that is slow to leave makes the game no smaller, and a window that was lower only for it is none to follow", () => {
  const window = new EventTarget();
  // `freeStage` sends a resize of its own through the global window, so the listener below hears
  // that one too.
  vi.stubGlobal("window", window);
  const followed = vi.fn();
  const become = (clientHeight: number) => {
    pretendDevice({ clientWidth: 540, clientHeight, safeTop: 0, safeBottom: 0 });
    window.dispatchEvent(new Event("resize"));
  };
  window.addEventListener("resize", () => {
    if (stage.follow(540, device.clientHeight)) followed(device.clientHeight);
  });
  become(1080);
  become(600);
  typed.blur();
  // Still under the 3000 ms limit: at 600 the stage goes on waiting, looking again every 100 ms.
  clock.tick(1200);
  become(1080);
  clock.tick(3000);
  expect(followed.mock.calls).toEqual([[1080]]);
  // Split in the middle of the typing, it stays lower.
  typed.focus();
  become(700);
  typed.blur();
  // The wait ends after 500 + 25 × 100 = 3000 ms although the window is still lower, and 700 is
  // followed.
  clock.tick(3500);
  expect(followed.mock.calls).toEqual([[1080], [700]]);
});
