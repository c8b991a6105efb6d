export { PeopleScreen as default } from '../../account/people/PeopleScreen';
