/*
 * Turns a compact table of young people, each with one service, into the records that YOUNG_PEOPLE
 * exports. The list is built once, when the module loads, and needs no town.
 */
import type { YoungPerson } from '../../../src/me/zandrel/types';

const SCHOOL = 'Zandrel Girls Secondary';
const COLLEGE = 'Zandrel Technical College';

/**
 * An empty face or school means there is none. Languages are one text with commas, not a list.
 */
const PEOPLE: [name: string, face: string, service: string, school: string, languages: string][] = [
  ['Tima Athman', 'tima', 'tutor', SCHOOL, 'Kiswahili, English'],
  ['Abdul Omar', 'abdul', 'tutor', COLLEGE, 'Kiswahili, English, Arabic'],
  ['Pendo Kazungu', 'pendo', 'translator', COLLEGE, 'Kiswahili, English, Italian'],
  ['Feisal Bwana', 'feisal', 'translator', '', 'Kiswahili, English, German'],
  ['Salama Said', 'salama', 'photographer', SCHOOL, 'Kiswahili, English'],
  ['Nassir Lali', 'nassir', 'photographer', COLLEGE, 'Kiswahili, English, French'],
  ['Zuhura Ali', '', 'photographer', '', 'Kiswahili'],
  ['Lali Juma', 'lali', 'cleanup', SCHOOL, 'Kiswahili, English'],
  ['Rehema Shee', 'rehema', 'cleanup', SCHOOL, 'Kiswahili'],
  ['Swaleh Famau', 'swaleh', 'cleanup', '', 'Kiswahili, English'],
];

/**
 * An empty face stays an empty string, so no path to a missing picture is made; 'tima' becomes
 * /uploads/face-tima.webp.
 */
export const YOUNG_PEOPLE: YoungPerson[] = PEOPLE.map(([name, face, service, school, languages]) => ({
  name,
  service,
  school,
  languages,
  photo: face && `/uploads/face-${face}.webp`,
}));
