// The twelve decorations of the frozen lake, from back to front. A thing that is restored has one function for both states, with a flag "old".
import {seed,rnd,pick,times,each,sin,cos,lerp,pt,lit,haze,M,lin,rad,DOWN,ACROSS,body,round,path,line,oval,fade,at,blur,clip,stamp,poly,curve,sag,trace,scatter,blob,heart,plan,ring,face,
  tube,drum,rose,cloth,bow,glow,glint} from './shapes.mjs';
import {head,hand,arm,clasped,suit,skirt,bodice} from './people.mjs';
import {SNOW,ICE,BERRY,STONE,DUSK,box,shade,casting,mirrored,snow,cap,drift,icicles,crystal,flake,berries,sprig,onLake,offShore} from './frozen-lake-ground.mjs';
export {scenery} from './frozen-lake-ground.mjs';
const LOG=['#F4B46C','#C87838','#8C4430','#582428'], OLD=['#D8B8A4','#AC8884','#7C6074','#523C54'], DULL=['#E4E4F8','#B4BCE4','#8488C4','#5C5C9C'], NAVY=['#6C8CDC','#34509C','#22306C','#161C48'],
  FAIR=['#FFF0E4','#FFD8C4','#F0AC98','#B06C64'], TAN=['#FFE4BC','#F0C090','#D4966C','#8C5438'], HOLE='#40284C', LAMP=lin(['#FFFAD0','#FFB848'],DOWN);
const both=draw=>draw(-1)+draw(1);
const boughs=(f,k,l)=>each(k*3,(i,t)=>sprig(...f(t),l*rnd(.8,1.15),i*137.5))+each(k,(i,t)=>berries(...f(lerp(.04,.96,t)),l/26));
const spray=(x,y,r)=>each(9,i=>sprig(x,y,r*1.3,i*40+rnd(-9,9)))+berries(x+r*.1,y-r*.62,r/30)+rose(x-r*.55,y,r*.42,M.white)+rose(x+r*.56,y+r*.04,r*.42,M.white)+rose(x,y+r*.12,r*.54,M.red);
const fleece=(f,k,r)=>each([[r+1.4,SNOW[3],0],[r,SNOW[2],0],[r*.84,SNOW[0],r*.14]],([s,c,up])=>each(k,(_,t)=>oval(f(t)[0]-up,f(t)[1]-up,s,s,c)));
const wreath=(x,y,r)=>each(12,i=>sprig(x+r*cos(i*30),y+r*sin(i*30),r*.8,i*30+100))+each(5,i=>berries(x+r*cos(i*72),y+r*sin(i*72),r/30))+bow(x,y+r,r/28,BERRY);
const stump=(r,h,m)=>drum(0,0,r,h,[m[1],m[2],m[3],m[3]],m)+line(each(4,(_,t)=>`M${pt(ring(0,0)(r,lerp(-55,55,t),3))}v${8-h}`),m[3],1.6,.6);

// ---------- the lodge
const V=plan(176,746,22), WIDE=250, LONG=170, EAVE=128, RIDGE=262;
const house=old=>{seed(11);const m=old?OLD:LOG,paint=old?M.faded:BERRY,trim=old?M.worn:M.cream,mid=WIDE/2,gable=`M0 0V${-EAVE}L${mid} ${-RIDGE}L${WIDE} ${-EAVE}V0Z`;
  const logs=(w,k,t)=>each(k,i=>box(0,-(i+1)*17,w,17,lin([lit(m,t+.4),lit(m,t),lit(m,t-.35)],DOWN),m[3],1.4));
  const window=(x,y)=>(old?'':glow(x,y-20,56,'#FFD070',.6))+box(x-17,y-40,34,40,old?HOLE:LAMP,trim[1],4)+(old?tube(`M${x-22} ${y-32}l44 20`,6,M.drift)+at(x+19,y-38,1,box(0,0,13,40,paint[1],paint[3]),-16)
    :line(`M${x} ${y}v-40m-17 19h34`,m[2],2.5)+each([-33,19],d=>box(x+d,y-42,14,44,body(paint),paint[3])+path(heart(x+d+7,y-21,4),trim[0])))+cap(x,y+3,23,7);
  const front=clip(gable,logs(WIDE,16,.55)+line(`M0 ${-EAVE}L${mid} ${-RIDGE}L${WIDE} ${-EAVE}`,HOLE,44,.3))+window(48,-38)+window(202,-38)
    +each([0,WIDE],x=>each(7,i=>oval(x,-9-i*17,9,8.5,lit(m,.95),m[3],1.6)+oval(x,-9-i*17,4,3.6,'none',m[1],1.2)))
    +path(`M${mid-25} 0v-60a25 25 0 0 1 50 0V0Z`,old?HOLE:body(paint),trim[1],5)+(old?tube(`M${mid-30} -62l60 30M${mid-30} -26l60-24`,7,M.drift):oval(mid+16,-30,3,3,M.gold[1]))
    +(old?'':glow(mid,-176,80,'#FFD070',.6))+path(`M${mid-44} -130v-42L${mid} -218l44 46v42Z`,old?HOLE:LAMP,trim[1],5)+line(`M${mid-15} -130v-70M${mid+15} -130v-70M${mid-44} -170h88`,m[2],3)
    +fade(.3,box(22,-104,206,12,HOLE))+each(12,i=>old&&i%5>2?'':box(23+i*17,-138,15,32,lit(paint,.55),paint[3],1.5)+(old?'':path(heart(30.5+i*17,-122,3.8),trim[0])))
    +tube('M18-105H232',7,m)+tube(old?'M18-140H120L170-116':'M18-140H232',6,m);
  const R=(side,u,up=0)=>V(mid+side*(mid+30),u,EAVE-26+up),T=(u,up=0)=>V(mid,u,RIDGE+6+up),near=-24,back=LONG+14;
  const hem=trace(t=>{const [x,y]=R(1,lerp(back,near,t),4);return [x+4,y+5*sin(t*1080)]},13),on=(s,u)=>V(mid+s*(mid+30),u,lerp(RIDGE+28,EAVE,s));
  const ledge=s=>curve(trace(t=>on(s+.012*sin(t*700),lerp(0,back-16,t))));
  return (old?'':at(...V(mid,-56),[1,.4],glow(0,0,190,'#FFC868',.8)))+blur(7,.36,path(poly([V(0,-6),V(WIDE+60,-50),V(WIDE+150,40),V(WIDE,LONG)]),DUSK))
    +face(V(WIDE,0),V(WIDE,1),V(WIDE,0,-1),logs(LONG,8,.25)+window(90,-34))+face(V(0,0),V(1,0),V(0,0,-1),front)
    +icicles(t=>R(1,lerp(near,back,t)),11,old?38:26)+tube(poly([R(-1,near),T(near),R(1,near)],''),13,paint)
    +(old?'':both(d=>each(10,(_,t)=>oval(...V(mid+d*lerp(14,mid+24,t),near,lerp(RIDGE-12,EAVE-30,t)),4,4,trim[0],paint[3],1))))
    +snow(`M${pt(R(-1,near-2,8))}Q${pt(V(-46,near,EAVE-6))} ${pt(R(-1,near+14,26))}L${pt(T(40,32))}L${pt(T(back-20,26))}Q${pt(T(back,28))} ${pt(on(.1,back))}L${pt(R(1,back,20))}L${curve(hem).slice(1)}`
      +`L${curve(trace(t=>{const [x,y]=V(mid+(1-t)*(mid+30),near,lerp(EAVE-18,RIDGE+12,t));return [x,y+3*sin(t*1260)]},15)).slice(1)}Z`,2.5)
    +blur(5,.4,path(poly([on(.12,10),on(.14,back-12),on(.95,back-10),on(.95,10)]),SNOW[2]))+line(poly([R(-1,near+4,18),T(near+4,26),T(back-30,22)],''),'#FFFFFF',6)
    +each([.36,.66],s=>blur(3,.6,at(2,7,1,line(ledge(s),SNOW[2],7))+line(ledge(s),'#FFFFFF',9)))
    +(old?path(blob(...on(.62,40),24,20,7,.3),HOLE,SNOW[3],2)+tube(poly([on(.5,20),on(.74,40)],''),5,m)+tube(poly([on(.5,62),on(.7,74)],''),5,m):'')
    +at(...on(.36,112),1,box(-17,old?-34:-62,34,old?40:68,round(STONE),STONE[3])+line('M-17-12h34M-17-28h34M-3-12v-16M6 4v-16',STONE[2],1.6)+cap(0,old?-35:-63,22,11)+cap(0,7,24,8))
    +(old?cap(...V(120,-16),62,34):path(poly([V(88,-30),V(162,-30),V(162,0,6),V(88,0,6)]),body(STONE),STONE[3],2))+cap(...V(30,-6),46,15)+cap(...V(222,-6),44,14)};
const lodge={before:()=>house(1), house:()=>house(0),
  greens:()=>each(3,i=>boughs(sag(V(20+i*70,-4,104),V(90+i*70,-4,104),9),3,13))+wreath(...V(125,-2,56),14)+spray(...V(125,-26,RIDGE-2),19)};

// ---------- the rink, and Sigrid's pupils on it
const RINK='M-40 1010C-40 880 200 770 560 770S1100 880 1100 1020S860 1260 540 1260S-40 1150-40 1010Z';
const child=(coat,hat,skin,hair)=>()=>tube('M0-28L4-8',10,NAVY)+tube('M-6-28L-31-25',10,NAVY)+path('M-3-13h10q9 3 9 10H-3ZM-31-33l3 12-4 9q-9-3-9-8l2-13Z',SNOW[0],STONE[3],1.8)+line('M-7 0H18q4-1 4-5M-45-24l3 15',ICE[3],2.4)
  +tube('M0-52L-26-42',9,coat)+oval(-29,-40,6,6,hat[1],hat[3],1.6)+path('M-7-62Q5-68 17-61C28-44 30-34 27-24Q4-13-21-26C-19-42-16-54-7-62Z',round(coat),coat[3],2.2)+line('M-20-28Q4-16 27-26',SNOW[0],5)+oval(8,-44,2,2,SNOW[0])+oval(9,-34,2,2,SNOW[0])
  +tube('M13-53L38-56',9,coat)+oval(42,-57,6,6,hat[1],hat[3],1.6)+path('M-8-66L-42-74-38-66-44-58-10-57Z',body(hat),hat[3],1.8)
  +oval(7,-88,25,24,hair[1],hair[3],2)+path('M-17-92C-17-112 31-112 31-90C33-70 20-64 8-64C-6-64-17-74-17-92Z',body(skin),skin[3],2)+tube('M-8-64Q8-56 22-64',7,hat)
  +path('M-20-95C-22-132 36-134 34-98Q8-108-20-95Z',round(hat),hat[3],2)+line('M-19-97Q7-110 33-100',SNOW[3],11)+line('M-19-97Q7-110 33-100',SNOW[0],8)+oval(5,-126,8.5,8,SNOW[0],SNOW[3],1.8)+line('M-8-116q4-6 10-7',hat[0],3)
  +oval(4,-86,3,4,HOLE)+oval(21,-87,3,4,HOLE)+oval(3,-87.5,1.1,1.3,'#FFFFFF')+oval(20,-88.5,1.1,1.3,'#FFFFFF')+path('M8-77Q14-76 19-79Q17-70 12-71Q8-73 8-77Z','#8C2038')+fade(.55,oval(-5,-78,4.5,3.4,BERRY[0])+oval(27,-79,3.6,3.2,BERRY[0]));
const rink={before:()=>onLake(each([[180,900,150],[420,860,120],[330,1000,170],[110,1080,130],[640,1060,150],[880,1080,140],[420,1140,150],[720,1160,110]],([x,y,a])=>
      fade(.92,path(blob(x,y,a,a*.26,9,.22),lin(['#FFF0F6','#D4D4F8'],DOWN)))+drift(x,y+4,a*.6)))
    +tube('M150 1040L262 1078',6,OLD)+tube('M196 1056l24-26M226 1066l36-12',3.5,OLD)+cap(172,1044,20,7)+tube('M330 1110L356 1030',4,M.drift)+path('M312 1100l40 10-6 26-44-10Z',body(M.rust),M.rust[3],2)+cap(324,1130,34,11),
  ice:()=>offShore(blur(14,1,path(RINK,lin([[0,'#1C4CA4'],[.35,'#2C84DC'],[.75,'#48B4F0'],[1,'#78D4F8']],DOWN)))+blur(16,.6,oval(150,930,120,90,'#FFA8D4'))+blur(8,.45,oval(290,860,70,26,'#FFD080'))
    +each([[300,50],[390,16],[880,60],[980,20]],([x,w])=>path(`M${x} 820h${w}l-230 420h${-w}Z`,lin([[0,'#FFFFFF',0],[.5,'#FFFFFF',.2],[1,'#FFFFFF',0]],DOWN)))
    +each(16,()=>line(`M${pt([rnd(0,950),rnd(860,1190)])}q${pt([rnd(40,70),rnd(10,26)])} ${pt([rnd(100,150),rnd(-14,10)])}`,'#E8FCFF',1.5,.4))+each(22,()=>glint(rnd(20,1060),rnd(850,1190),pick([4,6,8])))),
  figure:()=>each([[7,.25],[3,.95]],([w,o])=>line('M20 1130C90 1180 170 1170 220 1150C380 1090 340 1010 268 1020Q228 1026 220 1056Q208 1026 168 1022C90 1016 70 1096 220 1150C270 1170 330 1170 370 1150','#FFFFFF',w,o)),
  girl:()=>mirrored('girl',child(BERRY,M.teal,FAIR,M.gold),74,1112,.9), boy:()=>mirrored('boy',child(M.gold,M.lilac,['#D09868','#AC7044','#84502C','#54301C'],['#6C4438','#4C2C2C','#38202C','#28141C']),226,1160,.96)};

// ---------- the arch of ice, about the middle of its dais
const AX=690, AY=922, IN=114, OUT=170, SPRING=214, A=(r,a)=>[r*sin(a),-SPRING-r*cos(a)];
const block=(p,m=ICE)=>{const c=[0,1].map(j=>p.reduce((s,q)=>s+q[j],0)/4),q=p.map(e=>e.map((v,j)=>lerp(v,c[j],.3)));
  return path(poly(p),m[1],m[3],3)+each(4,i=>{const k=(i+1)%4,u=(p[i][0]+p[k][0])/2-c[0],v=(p[i][1]+p[k][1])/2-c[1];return path(poly([p[i],p[k],q[k],q[i]]),lit(m,.52-(u*.6+v*.8)/Math.hypot(u,v)*.5))})
    +path(poly(q),lin([m==ICE?pick([m[0],'#FFD0F0']):m[0],lit(m,.46),lit(m,.1)]))+line(`M${pt([c[0]-9,c[1]+3])}l11-11m-4 15l7-7`,'#FFFFFF',2.4,.85)};
const slab=(x,y,w,h,m)=>block([[x-w/2,y-h],[x+w/2,y-h],[x+w/2,y],[x-w/2,y]],m);
const pillars=()=>both(d=>{const x=d*(IN+OUT)/2;return path(poly([[x+26,0],[x+44,-12],[x+44,-SPRING-8],[x+26,-SPRING]]),lin([ICE[2],'#2C78D4'],DOWN),ICE[3],3)
  +each(3,i=>slab(x,-24-i*57,56,57))+slab(x+3,2,80,28)+slab(x+3,-SPRING+22,80,24)});
const band=()=>poly([...trace(t=>A(OUT,lerp(-90,90,t)),10),...trace(t=>A(IN,lerp(90,-90,t)),10)]);
const vault=()=>at(16,-9,1,path(band(),lin([ICE[2],'#2C78D4']),ICE[3],3))+icicles(t=>A(IN+2,lerp(-58,58,t)),13,40)+each(9,i=>block([A(OUT,i*20-90),A(OUT,i*20-70),A(IN,i*20-70),A(IN,i*20-90)]));
const crest=()=>each([72,58,44,30,15],(a,i)=>both(d=>crystal(...A(OUT-5,d*a),[36,56,48,72,84][i],13+i,d*a*.8)))+crystal(...A(OUT-5,0),116,21,0)
  +at(0,-SPRING-IN-22,1,path(poly(times(6,i=>[sin(i*60)*52,cos(i*60)*52])),body([ICE[2],'#2C78D4',ICE[3]]),ICE[3],3)+line(flake(56),ICE[3],13)+line(flake(56),ICE[1],8)+at(-1,-1,1,line(flake(56),'#FFFFFF',4))+path(heart(0,1,19),body(M.blush),M.rose[2],2.5)+oval(-8,-8,4,3,'#FFFFFF'))
  +both(d=>each([[196,112,17,14],[214,74,15,36],[178,66,14,-4],[204,40,11,58]],([x,l,w,a])=>crystal(d*x,14,l,w,d*a))+cap(d*194,16,36,12))+each([[-150,-330,14],[-168,-120,11],[96,-372,10],[160,-200,9]],p=>glint(...p));
const tier=(y,r)=>drum(0,y,r,17,ICE,['#FFFFFF','#B4ECFF'])+line(each(11,(_,t)=>`M${pt(ring(0,y)(r,lerp(-75,75,t),1))}v-15`),ICE[0],2,.8);
const dais=()=>at(0,0,[1,.72],blur(6,.45,oval(14,58,238,106,ICE[3]))+tier(44,226)+tier(17,190)+at(0,4,[1,.44],oval(0,0,150,150,'none',ICE[2],3)+line(flake(132),ICE[2],6,.45)));
const arch={before:()=>at(AX,AY,1,blur(6,.3,oval(20,14,210,40,DUSK))+tube('M-130 0L-122-216M134 0L150-200M-124-190L146-150',9,OLD)+tube(curve(trace(t=>A(126,lerp(-90,34,t)))),11,OLD)
      +tube('M-10-172L-84-306M-10-172L10-338',6,OLD)+cap(-34,-340,50,14)+icicles(t=>[lerp(-90,110,t),lerp(-180,-152,t)],9,30)+at(120,-170,1,path('M0 0l24 4-2 46-10-12-12 8Z',body(M.faded),M.faded[3],2))
      +each([[-150,14],[-86,20],[-124,-36],[-132,-88],[140,18]],([x,y])=>at(x,y,1,slab(0,0,64,52,DULL),rnd(-5,5)))+at(60,44,1,slab(0,0,60,48,DULL),-18)+cap(-134,-140,36,15)+cap(140,-34,36,14)
      +tube('M176 24L160-150M208 20L186-148M174-10h30M170-50h28M163-120h26',4,M.drift)+cap(-120,24,76,16)+cap(70,46,50,12)),
  dais:()=>at(AX,AY,1,dais()), pillars:()=>at(AX,AY,1,pillars()), vault:()=>at(AX,AY,1,blur(14,.4,line(curve(trace(t=>A(142,lerp(-90,90,t)))),ICE[1],90))+vault()), crest:()=>at(AX,AY,1,crest())};

// ---------- paper stars, and lights frozen into ice
const star=(x,y,k,m)=>stamp('star-'+m[1].slice(1),()=>{const p=i=>[sin(i*36)*(i%2?11:24),32-cos(i*36)*(i%2?11:24)];
  return glow(0,32,50,'#FFDC88',.8)+line('M0 0V10',M.gold[0],2)+path(poly(times(10,p)),m[1],m[3],3)+each(5,i=>path(poly([[0,32],p(i*2),p(i*2-1)]),m[0]))+glow(0,32,15,'#FFFFE8',1)},x,y,k,rnd(-10,10));
const stars=(a,b,drop,k)=>{const f=sag(a,b,drop);return line(curve(trace(f)),M.wood[3],4,.6)+line(curve(trace(f)),'#FFE9C0',2)
  +each(k+1,i=>{const [x,y]=f((i+.1)/(k+.2));return glow(x,y+4,15)+oval(x,y+4,4,4.5,'#FFFBE0',M.gold[1],1.4)})+each(k,i=>star(...f((i+.6)/(k+.2)),i%2?.8:1,i%2?M.red:M.gold))};
const pole=(x,y,h,m=LOG)=>shade(x+8,y,24)+tube(`M${x} ${y}v${-h}`,7,m)+cap(x,y-h,10,9)+cap(x,y+2,18,8);
const iceLamp=(x,y,k)=>stamp('ice-lamp',()=>at(0,0,[1,.44],glow(0,0,66,'#FFD070',.95))+glow(0,-18,46,'#FFD070',.75)+path('M-13 0C-25-8-25-30-14-36H14C25-30 25-8 13 0Q0 6-13 0Z',rad([[0,'#FFFFF0'],[.35,'#FFE89C'],[.62,'#FFC490'],[.82,'#B4ECFF'],[1,ICE[2]]],[.5,.55,.62]),ICE[3],2)
  +path('M-16-26l5-8 7 4-3 9ZM16-18l-6-5-5 7 6 7Z','#FFFFFF88')+oval(0,-36,15,5.5,'#FFF4C8',ICE[3],1.8)+oval(0,-35,10,3.4,'#FFC058')+path('M0-54q9 13 0 19q-9-6 0-19Z','#FFB038','#F07820',1.4)+oval(0,-39,2.4,4,'#FFFFF0')+line('M-17-24q-1 8 4 15','#FFFFFF',3,.9),x,y,k);
const LAMPS=[[448,846],[60,1190],[150,1202],[240,1204],[330,1214],[930,1030],[1020,1050]];
const lanterns={before:()=>at(40,830,1,pole(0,0,170,OLD),9)+at(1040,905,1,pole(0,0,190,OLD),-10)+line('M66 664q40 60 20 130M1006 720q-50 50-40 120',OLD[3],2.5)+each(LAMPS.slice(2,7),([x,y],i)=>i%2?'':at(x,y,1,slab(0,0,28,24,DULL),rnd(-25,25))+cap(x,y+2,20,7)),
  poles:()=>pole(40,830,220)+pole(1064,890,255), lamps:()=>each(LAMPS,([x,y])=>iceLamp(x,y,y/1150)),
  stars:()=>stars([40,616],V(-26,-24,104),22,2)+stars([484,622],[548,610],8,1)+stars([858,630],[1064,640],40,3)};

// ---------- the sleigh
const coach=old=>()=>{const m=old?M.faded:BERRY,rail=old?M.rust:M.gold,hull='M-78-30C-98-56-84-88-96-112C-70-124-48-108-42-84C-34-62 10-58 30-72C44-82 44-98 62-100C86-88 78-44 50-30Z';
  return tube('M-56-30L-62-3M30-30L38-3',5,rail)+tube(old?'M-96-2H40':'M-96-2H70C104-2 112-44 90-46C78-46 78-32 88-30',5,rail)+path('M-84-112C-50-134-22-112-18-86L52-100 30-50H-60Z',m[3],m[3])
    +(old?cap(-8,-78,50,26):path(blob(-42,-102,24,24,9,.08),body(SNOW),SNOW[3],2)+box(-8,-102,34,36,body(M.teal),M.teal[3])+line('M9-102v34',M.gold[1],5)+bow(9,-103,.6,M.gold))
    +path(hull,body(m),m[3],3)+tube('M-96-112C-70-124-48-108-42-84C-34-62 10-58 30-72C44-82 44-98 62-100',4,rail)
    +(old?path('M-40-32l8-24 12 10 10-12 6 26Z',HOLE)+cap(-74,-116,24,11):line('M-30-44C-60-36-76-60-66-76C-56-84-50-66-60-64M10-44C40-38 62-56 58-74C52-82 44-70 52-66',rail[1],3)+path(heart(-10,-46,9),M.cream[0]))};
const FUR=['#F0C498','#C48C60','#8C5848','#54302C'];
const reindeer=()=>tube('M-26-50L-20-26-24-4M30-50L36-26 34-4',8,haze(FUR,.3,FUR[3]))+oval(-52,-78,9,11,SNOW[1],FUR[3],2)+tube('M-38-56L-44-28-40-3M20-54L18-3',9,FUR)+each([-40,-24,18,34],x=>box(x-6,-6,13,7,FUR[3]))
  +path('M-52-66C-54-94-20-92 14-90L30-120 56-108C52-80 48-44 20-42C0-38-10-44-24-42C-44-40-52-52-52-66Z',body(FUR),FUR[3],2.5)+path('M28-98L54-104C58-84 52-66 42-54L38-62 31-58 30-68 23-70Z',body(M.cream),FUR[2],1.6)
  +path('M-28-90Q-8-93 10-90L10-58Q-10-52-30-58Z',body(BERRY),BERRY[3],2)+line('M-28-62Q-10-57 9-62',M.gold[1],3)+at(-9,-76,1,line(flake(9),'#FFFFFF',1.6))
  +tube('M38-132C28-146 18-152 18-174M28-146L8-150M21-158L32-170M50-134C54-148 64-156 64-176M56-147L76-152M62-161L52-172',3.5,M.cream)+path('M32-126Q14-138 10-126Q18-114 32-118Z',FUR[1],FUR[3],2)
  +path('M28-120C30-142 58-140 64-124C82-120 84-100 66-99C46-96 28-102 28-120Z',body(FUR),FUR[3],2.5)+oval(77,-113,6,5,FUR[3])+oval(52,-121,3.6,4.4,HOLE)+oval(51,-123,1.4,1.4,'#FFFFFF')+line('M60-106q6 3 11 0',FUR[3],1.6)
  +tube('M22-98Q36-86 53-90',4,BERRY)+oval(40,-83,5,5,body(M.gold),M.gold[3],1.4);
const sleigh={before:()=>shade(170,962,100,16)+at(170,966,1,coach(1)(),7)+tube('M240 950L340 968',5,OLD)+cap(220,974,60,24)+cap(96,962,36,13),
  coach:()=>mirrored('coach',coach(0),140,950,1), reindeer:()=>line('M204 858Q260 900 346 878',BERRY[2],3)+tube('M206 908L318 902',3,LOG)+mirrored('reindeer',reindeer,326,968,.98)};

// ---------- a couple of snow
const snowball=(x,y,r)=>oval(x,y,r,r*.92,rad([[0,SNOW[0]],[.55,SNOW[1]],[1,SNOW[2]]],[.36,.3,.75]),SNOW[3],2.2);
const snowman=d=>snowball(0,-32,39)+snowball(0,-80,29)+snowball(d*4,-122,24)+both(e=>oval(d*7+e*8,-126,2.6,3.2,HOLE)+fade(.6,oval(d*6+e*15,-116,4.5,3,BERRY[0])))
  +line(`M${d*7-7} -112q7 6 14 0`,HOLE,2)+path(`M${d*7} -123l${d*15} 5l${-d*15} 2Z`,M.peach[2],M.peach[3],1.2);
const snowfolk={before:()=>shade(990,962,74,14)+snowball(956,938,34)+snowball(1020,950,26)+tube('M944 916l-18-26m8 12l-14 0',2,OLD)+at(1024,934,1,path('M-15 0l4-26h22l4 26Z',body(M.rust),M.rust[3],2),24)+cap(984,968,66,12),
  bride:()=>casting('snow-bride',()=>fade(.85,path('M-4-144C-40-140-46-90-54-56Q-30-50-14-70Z','#FFD4E8',M.blush[2],1.6))+snowman(1)+each(5,(_,t)=>berries(lerp(-14,20,t),-140-5*sin(t*180),.62))+tube('M24-84L44-70',2,LOG)+spray(0,-70,15),952,968,.92),
  groom:()=>casting('snow-groom',()=>snowman(-1)+tube('M-24-84L-42-72M26-86l20-20m-8 8l12 2',2,LOG)+tube('M-22-102Q0-92 20-102M12-98l5 26',8,BERRY)+each([-80,-66,-40],y=>oval(-4,y,3,3,HOLE))
    +at(-2,-141,1,oval(0,0,27,7,NAVY[2],NAVY[3],2)+path('M-16-1l-2-28q18-6 36 0l-2 28q-16 5-32 0Z',round(NAVY),NAVY[3],2)+line('M-14-6q14 4 28 0',BERRY[1],5),8),1026,980,.98)};

// ---------- the way down to the ice
const WAY=t=>[lerp(548,440,t)-34*sin(t*180),lerp(1216,1530,t)], side=(t,d)=>{const [x,y]=WAY(t),w=lerp(62,92,t);return [x+d*w,y+d*w*.14]};
const PLANK=['#F8C894','#CC8C5C','#94563C','#5C2C30'];
const planks=old=>each(13,i=>{const a=i/13,b=(i+.9)/13,m=old?OLD:PLANK,j=()=>old?rnd(-.02,.02):0,out=old?1:rnd(.97,1.03),p=[side(a+j(),-out),side(a+j(),out),side(b+j(),out),side(b+j(),-out)];
  return old&&i%4==2?'':at(0,6,1,path(poly(p),m[2],m[3],2))+path(poly(p),lin([lit(m,rnd(.82,1)),lit(m,rnd(.6,.75)),lit(m,rnd(.4,.55))],ACROSS),m[3],1.8)+line(poly([side(a+.035,rnd(-.8,-.3)),side(a+.035,rnd(0,.7))],''),m[2],1.5,.6)
    +line(poly([side(a+.008,-.96),side(a+.008,.9)],''),m[0],1.8,.8)+(old?'':each([-.84,.84],d=>oval(...side(a+.034,d),2.2,1.8,m[3])))});
const verge=d=>each(9,(i,t)=>{const r=lerp(26,40,t)*(i%2?.8:1.1),[x,y]=side(lerp(.02,1,t),d*1.1);return cap(x+(i%2)*d*5,y+r*.16,r,r*.5)});
const POSTS=[.1,.46,.84];
const walk={before:()=>planks(1)+each([[.14,.4,52],[.36,-.5,58],[.6,.3,74],[.86,-.4,66]],([t,d,r])=>cap(...side(t,d),r,r*.36))+at(...side(.46,1.2),1,pole(0,0,50,OLD),22)+at(...side(.1,-1.2),1,pole(0,0,44,OLD),-16),
  planks:()=>blur(5,.4,at(8,8,1,path(poly([...trace(t=>side(t,-1)),...trace(t=>side(1-t,1))]),DUSK)))+planks(0)+both(verge),
  rails:()=>both(d=>{const top=t=>{const [x,y]=side(t,d*1.14);return [x,y-50]};return each(2,i=>tube(curve(trace(sag(top(POSTS[i]),top(POSTS[i+1]),14))),3.5,BERRY))
    +each(POSTS,t=>pole(...side(t,d*1.14),60)+bow(...top(t),.85,BERRY))})};

// ---------- benches on runners
const seat=old=>()=>{const m=old?OLD:LOG,flat=s=>`<g transform="skewY(7)">${s}</g>`;
  return flat(both(d=>tube(`M${d*46+12} -16v-14M${d*46} 0v-24M${d*46-7} 6l24-24q4-6 0-9`,5.5,m))
    +path('M-58-20H54L68-40H-44Z',lit(m,.85),m[3],2)+path('M54-20L68-40v9L54-11Z',m[2],m[3],2)+box(-58,-20,112,9,m[1],m[3])
    +(old?tube('M-52-20v-44M48-20v-26M-54-58L44-30',8,m)+box(-40,-54,16,34,m[1],m[3])+cap(14,-28,38,14)
      :line('M-51-30H61',m[2],1.8)+tube('M-50-18V-56M46-18V-56',6,m) // seen from behind: whoever sits here looks at the arch
        +path('M-58-40V-60Q-58-67-49-66Q-2-82 45-66Q54-67 54-60V-40Z',body(m),m[3],2.2)+path('M-47-45V-57Q-2-70 43-57V-45Z',body(BERRY),BERRY[3],1.6)+both(d=>path(heart(d*26-2,-53,4),SNOW[1]))+at(-2,-54,1,line(flake(7),'#FFFFFF',2))))};
const row=(...places)=>()=>each(places,([x,y,k])=>onLake(blur(4,.35,oval(x+8,y,66*k,12,ICE[3]))+mirrored('bench',seat(0),x,y,k)));
const benches={before:()=>shade(800,1122,64,12)+at(800,1120,1,seat(1)(),-12)+shade(470,1090,60,12)+at(470,1090,.95,seat(1)(),9), far:row([490,1074,.96],[792,1102,.96]), near:row([422,1148,1.02],[734,1190,1.02])};

// ---------- the wedding
const skate=x=>path(`M${x-5} -18h9v7l7 5H${x-5}Z`,SNOW[0],STONE[2],1.4)+line(`M${x-7} -1h18q3 0 3-3M${x-2} -5v4M${x+7} -5v4`,STONE[2],1.8);
const pair=()=>blur(3,.35,oval(AX+6,AY+24,74,12,ICE[3]))
  +at(AX+40,AY+22,1.2,arm([[-21,-87],[-31,-76],[-34,-62]],TAN,NAVY,12)+suit(NAVY,{b:23,skin:TAN})+path('M-9-97L3-66 2-45-3-45-4-64-15-92Z',lin([NAVY[0],NAVY[1]],DOWN),NAVY[3],1.3)+path('M9-97L15-92-1-62-5-70Z',NAVY[0],NAVY[3],1.3)
    +path('M-22-62Q0-56 22-62L22-52Q0-46-22-52Z',lin([BERRY[0],BERRY[1],BERRY[2]],ACROSS),BERRY[3],1.5)+line('M-21-57Q0-51 21-57',M.gold[1],1.5)+berries(15,-78,.6)+arm([[21,-87],[34,-72],[28,-56]],TAN,NAVY,12)+hand(27,-51,TAN,8)+head('frozen-lake','kenji',0,-100,-5,1.03))
  +at(AX-36,AY+22,1.2,path('M-14-92C-34-70-44-40-48-14Q-34-4-22-12Q0-2 22-14Q30-8 36-18L15-92Z',lin([BERRY[1],BERRY[2]]),BERRY[3],1.8)+skate(-9)+skate(8)
    +at(0,-19,1,skirt(42,35,SNOW,{waist:11})+each([[-17,-19],[0,-26],[17,-18],[-7,-8],[10,-6]],([x,y],i)=>at(x,y,1,line(flake(i%2?5:3.6),ICE[2],1.1)))+fleece(t=>[lerp(-34,34,t),-3+8*sin(t*180)],12,4.2)+bodice(42,SNOW,FAIR,{b:14,waist:11,high:true,sash:ICE}))
    +arm([[14,-84],[25,-78],[31,-65]],FAIR,SNOW,9)+arm([[-14,-84],[-28,-70],[-10,-60]],FAIR,SNOW,9)+fleece(sag([-16,-88],[16,-88],7),7,4.6)+hand(-7,-53,FAIR,20)+spray(-6,-63,12.5)+head('frozen-lake','sigrid',-1,-93,6,1.03))
  +clasped(AX+1,AY-54,FAIR,TAN);
const couple=()=>at(AX,AY+22,1.22,at(-AX,-(AY+22),1,pair()));
const drape=d=>cloth([A(IN+4,d*6),A(IN+6,d*40),A(IN+8,d*76),[d*(IN+10),-140],[d*(IN+12),-70],[d*(IN+12),0]],[A(IN-8,0),[d*52,-282],[d*92,-222],[d*(IN-4),-140],[d*(IN-12),-70],[d*(IN-24),4]],BERRY,3);
const RUG=[[628,958,738,968],[618,980,731,992],[616,992,729,1004],[604,1006,721,1022],[602,1018,719,1034],[486,1206,610,1224]];
const vows={carpet:()=>each(5,i=>{const [a,b]=[RUG[i],RUG[i+1]],p=(r,t)=>[lerp(r[0],r[2],t),lerp(r[1],r[3],t)];
      return path(poly([p(a,0),p(a,1),p(b,1),p(b,0)]),i%2?BERRY[2]:lin([lit(BERRY,.66),BERRY[1]],DOWN),BERRY[3],1.6)+line(each([.08,.92],t=>poly([p(a,t),p(b,t)],'')),SNOW[1],3)})
    +each(4,(_,t)=>at(lerp(644,564,t),lerp(1054,1188,t),[1,.56],line(flake(24),SNOW[1],3.4),8)),
  drapes:()=>at(AX,AY,1,glow(0,-150,124,'#8CE4FF',.95)+both(drape)),
  flowers:()=>at(AX,AY,1,both(d=>boughs(t=>A(IN+6,d*lerp(34,62,t)),3,20)+spray(...A(IN+6,d*38),21)+bow(d*(IN+6),-128,1.1,M.gold)+spray(d*(IN+8),-146,23)+spray(d*146,26,27))), couple};

// ---------- the fire on the shore
const FX=196, FY=1390;
const hearth=(old,from,to)=>each(7,(_,t)=>{const [x,y]=ring(FX,FY)(62,lerp(from,to,t)),m=old?DULL:STONE;return old&&rnd()<.3?'':path(blob(x,y-4,18,13,6,.1),body(m),m[3],2)+(old?cap(x,y-11,14):'')});
const stool=(x,y,old)=>shade(x,y+4,36,12)+at(x,y,1,stump(28,28,old?OLD:LOG)+(old?cap(0,-31,29,15):oval(0,-31,31,15,BERRY[2],BERRY[3],2)+oval(0,-36,30,14,body(BERRY),BERRY[3],1.6)+at(0,-36,[1,.5],line(flake(17),SNOW[0],3))));
const flame=n=>()=>at(FX,FY-4,1,each([['#F45C30',1],['#FFB030',.74],['#FFF6B0',.42]],([c,k])=>each([-22,22,0],(x,i)=>{const h=k*((x?52:80)+11*sin(n*60+i*130)),s=8*cos(n*60+i*100);
  return path(`M${pt([x*k-16*k,0])}Q${pt([x*k-24*k,-h*.45])} ${pt([x*k+s,-h])}Q${pt([x*k+24*k,-h*.45])} ${pt([x*k+16*k,0])}Q${pt([x*k,8])} ${pt([x*k-16*k,0])}Z`,c)})));
const COPPER=['#FFD8A8','#F08C50','#B44C34','#702C28'];
const kettle=m=>line('M-16-22C-16-48 16-48 16-22',m[3],3)+tube('M16-8q12-2 15-16',4,m)+path('M-20 0C-30-32 30-32 20 0Q0 8-20 0Z',body(m),m[3],2)+oval(0,-26,4,3,m[3])+line('M-14-10q2-7 7-9',m[0],3);
const fire={before:()=>oval(FX,FY,58,24,OLD[2])+hearth(1,110,250)+tube(`M${FX-30} ${FY+2}l56-18M${FX-24} ${FY-18}l54 20`,8,OLD)+cap(FX,FY-10,28,10)+hearth(1,-90,90)+stool(76,1446,1)+at(300,1440,1,kettle(M.rust),70)+cap(300,1456,30,9),
  stones:()=>at(FX,FY,[1,.5],glow(0,0,200,'#FFB060',.85))+oval(FX,FY,60,26,'#7C3838')+hearth(0,110,250)+tube(`M${FX-40} ${FY+4}l74-18M${FX-34} ${FY-16}l72 22`,11,LOG)+glow(FX,FY-40,100,'#FFC060',.6)+hearth(0,-90,90)
    +tube(`M${FX-84} ${FY+4}L${FX+8} ${FY-166}M${FX+86} ${FY+6}L${FX-8} ${FY-166}`,5,LOG)+line(`M${FX} ${FY-150}v24`,HOLE,2.5)+at(FX,FY-88,1,kettle(COPPER)),
  flames:times(6,flame), seats:()=>stool(70,1436)+stool(172,1486)+stool(290,1462)};

// ---------- the stall with cocoa and the ring cake
const mug=(x,y,m)=>line(`M${x+8} ${y-13}q10 3 0 10`,m[3],3)+drum(x,y,8,15,m,LOG)+oval(x,y-18,6,4.5,'#FFFFFF',SNOW[2],1);
const booth=old=>()=>{const m=old?OLD:LOG;return path('M76 4L112-18V-168L76-150Z',lit(m,.1),m[3])+box(-84,-158,160,150,old?HOLE:rad(['#FFF0B0','#F8A848','#A8542C'],[.5,.4,.7]),m[3])
  +each(8,i=>old&&i==5?'':box(-86+i*20.5,-62,20.5,64+i*.5,lit(m,rnd(.45,.75)),m[3],1.6))+tube('M-84-64V-160',8,m)+tube('M76-62V-158',8,m)+path('M-96-60H88L96-74H-86Z',lit(m,.95),m[3],2)+box(-96,-60,184,7,m[1],m[3])
  +(old?tube('M-90-136L82-92M-88-96L20-140',10,M.drift)+cap(-30,-70,50,12):boughs(sag([-82,-48],[-4,-48],14),3,15)+boughs(sag([-4,-48],[76,-48],14),3,15))+cap(-60,4,40,12)+cap(70,6,44,13)};
const awning=old=>each(7,i=>{const m=i%2?(old?M.worn:M.white):old?M.faded:BERRY,a=-104+i*29,b=-78+i*26;
  return old&&i>3&&i<6?'':path(`M${b} -204h26L${a+29} -158v8a14.5 ${old?rnd(4,26)|0:12} 0 0 1-29 0v-8Z`,lin([m[1],lit(m,.75),lit(m,.3)],DOWN),m[3],1.8)})+path('M104-204L126-168 99-152Z',old?M.faded[2]:BERRY[2],BERRY[3],2)
  +snow('M-90-192C-94-216-50-224 10-224S112-226 114-198Q104-182 84-190Q66-178 44-190Q20-180 0-190Q-24-178-44-190Q-70-180-90-192Z');
const stall={before:()=>casting('old-booth',()=>booth(1)()+at(0,8,1,awning(1),5),936,1330), booth:()=>casting('booth',booth(0),936,1330),
  awning:()=>at(936,1330,1,awning(0)+at(12,-218,1,line('M20-32c22-4 22 22 0 20',BERRY[3],8)+line('M20-32c22-4 22 22 0 20',BERRY[1],4)+path('M-24-40H24C24 8-24 8-24-40Z',round(BERRY),BERRY[3],2)+path(heart(0,-21,8),SNOW[0])+cap(0,-43,25,15))),
  cups:()=>at(936,1330,1,at(-52,-70,1,kettle(COPPER))+mug(-8,-66,BERRY)+each(8,i=>tube(`M${44-22+i*2.3} ${-72-i*7.6}q${22-i*2.3} 8 ${44-i*4.6} 0`,5,M.wood)
    +line(`M${24+i*2.3} ${-71-i*7.6}`+each(4,()=>`q${(40-i*4.6)/8} 6 ${(40-i*4.6)/4} 0`),'#FFFFFF',1.5))+berries(44,-131,.7))};

// ---------- Kenji's animals, cut from three stumps
const OAK=['#FFE0A4','#E8A860','#B06C3C','#6C3828'];
const cuts=(k,x,y,a,b)=>line(each(scatter(k,x,y,a,b),p=>`M${pt(p)}q3 5 1 9`),OAK[2],1.6,.7), carved=d=>path(d,body(OAK),OAK[3],2.5), knob=(x,y,a,b=a)=>oval(x,y,a,b,body(OAK),OAK[3],2.2);
const bear=()=>stump(46,20,LOG)+carved('M-36-26C-50-70-32-108 0-108S50-70 36-26Q0-14-36-26Z')+cuts(12,0,-60,34,30)+both(d=>knob(d*25,-26,16,12)+knob(d*25,-150,12)+oval(d*25,-150,5.5,5.5,OAK[2]))+knob(0,-126,35,31)
  +oval(0,-116,16,12,OAK[0],OAK[2],1.5)+oval(0,-121,6,4.4,OAK[3])+line('M-6-112q6 5 12 0M-20-131q5-6 10 0M10-131q5-6 10 0',OAK[3],2.2)+path(heart(0,-70,19),body(BERRY),BERRY[3],2)+both(d=>knob(d*27,-74,12,10))+cap(-2,-156,18,8);
const owl=()=>stump(26,58,LOG)+carved('M-22-64C-34-84-28-108-26-130L-12-120Q0-124 12-120L26-130C28-108 34-84 22-64Q0-54-22-64Z')+line('M-24-92q12 10 6 26M24-92q-12 10-6 26M-8-80q4 5 8 0q4 5 8 0M-4-71q4 5 8 0',OAK[2],2)
  +both(d=>oval(d*11,-104,11,11,OAK[0],OAK[3],1.6)+oval(d*10,-104,4.6,4.6,OAK[3])+oval(d*10-1.5,-106,1.4,1.4,'#FFFFFF'))+path('M-4-97h8l-4 9Z',OAK[3]);
const fox=()=>stump(36,16,LOG)+carved('M10-18C50-12 62-52 44-78C38-54 22-50 8-44Z')+path('M44-78C52-66 54-56 52-46L46-52 40-48 35-58Q42-66 44-78Z',OAK[0],OAK[3],1.6)+carved('M-22-18C-26-44-16-66-12-76H10C22-56 28-34 22-18Q0-10-22-18Z')+line('M-8-44v27M4-44v27',OAK[2],2)
  +carved('M-28-82L-25-120-8-104H6L23-120 26-82Q12-68-1-63Q-14-68-28-82Z')+path('M-26-82Q-10-86-1-70Q8-86 24-82Q12-69-1-65Q-14-69-26-82Z',OAK[0])+oval(-1,-68,4,3,OAK[3])+line('M-16-89q4-5 8 0M6-89q4-5 8 0',OAK[3],2)+bow(-1,-59,.6,BERRY);
const shavings=(x,y)=>each(scatter(5,x,y,46,8),p=>line(`M${pt(p)}c8-10 14 2 6 2c-4-2 2-8 10-2`,OAK[1],2.2));
const carvings={before:()=>each([[672,1440,26,70],[770,1466,44,96],[872,1478,34,44]],([x,y,r,h],i)=>casting('stump'+i,()=>stump(r,h,OLD)+cap(0,-h-2,r+2,r*.55)+cap(-r*.4,r*.4,r*.8,9),x,y)),
  owl:()=>casting('owl',owl,672,1440), bear:()=>casting('bear',bear,770,1466,1.05)+shavings(730,1492), fox:()=>casting('fox',fox,872,1478)};

export const decorations={rink,lodge,arch,lanterns,sleigh,snowfolk,walk,vows,benches,stall,fire,carvings};
export const stack=['back',...Object.keys(decorations),'front'];
export const icons={rink:[40,920,320],lodge:[110,380,410],arch:[420,420,540,'rink'],lanterns:[860,570,220],sleigh:[38,602,396,'rink'],
  snowfolk:[880,780,220],walk:[330,1170,340],vows:[480,500,420,'rink','arch'],benches:[346,968,226,'rink'],stall:[800,1050,300],fire:[20,1190,330],
  carvings:[630,1240,300]};
export const cover=[90,470];
export const portrait={box:[AX-112,AY-210,224,246],draw:pair};
