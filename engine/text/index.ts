export { cssFont, fonts } from "./fonts";
export { inputElement } from "./inputElement";
export { input, type InputOptions, text, type TextOptions } from "./makers";
export { escapeMarkup, pictureMarkup, stripMarkup } from "./markup";
export { TextEvent } from "./TextEvent";
export { UIInput } from "./UIInput";
export { marked, type Raw, raw, type TextValue } from "./variables";
export { type TextAlign, type TextStyle, UIText } from "./UIText";
