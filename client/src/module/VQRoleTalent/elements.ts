/** By the number of the element; 0 is none. */
export const ELEMENT_NAMES = ["", "火", "冰", "风"];
